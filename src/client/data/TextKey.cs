/// <summary>A text id in a table.</summary>
public readonly record struct TextKey(int Key)
{
    public string Text => Singleton<TextDataTable>.instance.GetText(Key);
}

/// <summary>Marks a field that holds a text id.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TextKeyDrawerAttribute : Attribute;
