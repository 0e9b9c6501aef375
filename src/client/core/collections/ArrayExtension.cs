/// <summary>
/// Checks an index against the array's length; an empty array has none.
/// </summary>
public static class ArrayExtension
{
    extension(Array)
    {
        public static bool IsValidIndex(Array array, int index) => index >= 0 && index < array.Length;
    }
}
