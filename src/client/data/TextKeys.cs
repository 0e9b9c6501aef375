/// <summary>The short way from a text's name to its words: <c>TextEnum.MSG_TITLE_NOTICE.Text()</c>.</summary>
public static class TextKeys
{
    public static string Text(this TextEnum key) => TextDataTable.instance.GetText(key);

    /// <inheritdoc cref="TextDataTable.GetTextFormat"/>
    public static string Text(this TextEnum key, params object?[] values) => TextDataTable.instance.GetTextFormat(key, values);

    public static string Text(this BuiltInTextEnum key) => BuiltInTextDataTable.instance.GetText(key);
}
