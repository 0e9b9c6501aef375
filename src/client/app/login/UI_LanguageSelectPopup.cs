/*
 * Lets the player mark a language and applies it only on OK. Opening marks the active language, a
 * click moves the mark through SetSelect, and OK compares the choice with the active language
 * before anything is reloaded. Rows count from 0 and languages from 1, which each loop has to
 * allow for.
 */
using Brask.DataTypes;
using Engine;

/// <summary>The choice of language. Another one leads back to the title, where the tables are loaded in it.</summary>
public sealed class UI_LanguageSelectPopup : UIPopup
{
    private const int DescriptionText = 17003792;

    /// <summary>
    /// The choice so far. The back button closes the popup without applying it.
    /// </summary>
    private Languages m_selectedLanguageIndex;

    public Label m_uiDescText;

    /// <summary>A row for each language, its name and its mark. Rows without a language are hidden.</summary>
    public SceneObject[] m_uiLanguageButtons = [];
    public Label[] m_uiLanguageTexts = [];
    public SceneObject[] m_uiLanguageSelectButtons = [];

    public override void OnAwake()
    {
        m_uiDescText.Text = TextDataTable.instance.GetText(DescriptionText);
        for (var i = 0; i < m_uiLanguageButtons.Length; i++)
        {
            // Row 0 shows language 1 and row 2 language 3; the value 0 has no row.
            var language = (Languages)(i + 1);
            m_uiLanguageSelectButtons[i].Active = false;
            m_uiLanguageButtons[i].Active = language < Languages.Max;
            m_uiLanguageTexts[i].Text = language.ToString();
        }
        SetSelect(GameApp.ActiveLanguage);
    }

    public void OnClick_Language(int languageIndex)
    {
        if (languageIndex < (int)Languages.Max)
            SetSelect((Languages)languageIndex);
    }

    public void OnClick_OK()
    {
        if (m_selectedLanguageIndex != GameApp.ActiveLanguage)
        {
            GameApp.ActiveLanguage = m_selectedLanguageIndex;
            // Lowered before the scene changes, so that the title does not take the tables of the
            // old language as loaded.
            TableHelper.IsLoadedSuccessfully = false;
            SceneManager.instance.BackToIntro(isSkipServerSelect: false);
        }
        Close();
    }

    public override bool OnDownBackButton()
    {
        Close();
        return true;
    }

    private void SetSelect(Languages language)
    {
        m_selectedLanguageIndex = language;
        for (var i = 0; i < m_uiLanguageSelectButtons.Length; i++)
            m_uiLanguageSelectButtons[i].Active = i + 1 == (int)language;
    }
}
