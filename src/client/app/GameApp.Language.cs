using System.Globalization;
using Engine;

// The player's language, and the culture in which numbers and dates are written.
public sealed partial class GameApp
{
    private static Languages m_ActiveLanguage;

    /// <summary>Setting it also keeps it on the device.</summary>
    public static Languages ActiveLanguage
    {
        get => m_ActiveLanguage;
        set
        {
            SetActiveLanguageImpl(value);
            Preferences.Set(SystemDefine.Config.Language, (int)value);
        }
    }

    /// <summary>Takes up the language that the device keeps.</summary>
    public static Languages ActiveLanguageFromPrefs
    {
        get
        {
            SetActiveLanguageImpl((Languages)Preferences.Get(SystemDefine.Config.Language, (int)Languages.Japanese));
            return m_ActiveLanguage;
        }
    }

    public static CultureInfo ActiveCultureInfo { get; private set; } = CultureInfo.GetCultureInfo("ja-JP");

    public static void SetActiveLanguageImpl(Languages activeLanguage)
    {
        m_ActiveLanguage = activeLanguage;
        SetActiveCultureInfoByLanguage(activeLanguage == Languages.None ? Languages.Korean : activeLanguage);
    }

    public static void SetActiveCultureInfoByLanguage(Languages language) =>
        ActiveCultureInfo = CultureInfo.GetCultureInfo(language == Languages.Korean ? "ko-KR" : "ja-JP");
}
