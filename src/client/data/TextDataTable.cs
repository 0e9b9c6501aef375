using System.Globalization;
using Engine;

/// <summary>Gives every text its words in the player's language. A missing one shows its id.</summary>
public sealed class TextDataTable : Singleton<TextDataTable>, ITable
{
    public const string MissingTextPrefix = "Crash text id ";

    private TextDataBlock? m_DataBlock;

    public void LoadPool() => m_DataBlock = TextDataBlock.Load();

    public TextDataBlock.Handle GetTextData(int textID) =>
        m_DataBlock.Exists() && m_DataBlock.TryGetValue(textID, out var handle) ? handle : default;

    public TextDataBlock.Handle GetTextData(TextEnum textEnum) => GetTextData((int)textEnum);

    public bool FindText(int textID) => GetTextData(textID).IsNotNull;

    public string GetText(TextEnum textEnum) => GetText((int)textEnum);

    public string GetText(int textID) => GetText(textID, out _);

    /// <param name="isPluralParsing">The text's words change with a number in it; <see cref="GetTextFormat"/> sees to it.</param>
    public string GetText(int textID, out bool isPluralParsing)
    {
        if (!m_DataBlock.Exists())
            LoadPool();

        var data = GetTextData(textID);
        isPluralParsing = data.IsNotNull && data.IsPluralParsing;
        return data.IsNotNull ? data.Text : MissingText(textID);
    }

    /// <summary>The text with its placeholders filled, and its words in the singular or plural that the numbers ask for.</summary>
    public string GetTextFormat(TextEnum textEnum, params object?[] args)
    {
        var text = string.Format(CultureInfo.CurrentCulture, GetText((int)textEnum, out var isPluralParsing), args);
        return isPluralParsing ? Singleton<NounSubstitutionUtil>.instance.DoPlural(text) : text;
    }

    /// <summary>The sound of the spoken text: null when it is not spoken, empty when there is no such text.</summary>
    public string? GetSoundKey(TextEnum textEnum)
    {
        var data = GetTextData(textEnum);
        return data.IsNotNull ? data.SoundKey : "";
    }

    internal static string MissingText(int textID) => MissingTextPrefix + textID;
}
