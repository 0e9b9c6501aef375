public static partial class UtilCode
{
    /// <summary>Puts a list into an order that its length and the seed decide.</summary>
    public static void Shuffle<T>(IList<T> list, int seed)
    {
        var random = new System.Random(seed);
        for (var left = list.Count; left > 1;)
        {
            var drawn = random.Next(left--);
            (list[drawn], list[left]) = (list[left], list[drawn]);
        }
    }
}
