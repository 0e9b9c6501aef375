/*
 * Switches between the cheat tabs by turning one panel and its highlight on and the others off. A
 * button stores its tab in a static field and RefreshUI applies it, so the window opens again on
 * the tab used last. On waking it closes itself unless the settings name a developer.
 */
using Engine;

/// <summary>The developers' window: a tab of cheats for each area of the game. It stays in every fight.</summary>
public sealed class UI_Cheat : UIPopup, IHasDeadline
{
    private static ConfigType m_lastConfigType = ConfigType.Character;

    /// <summary>
    /// The values are indexes into both arrays below. Count is the number of tabs and has to stay
    /// one above the highest.
    /// </summary>
    public enum ConfigType
    {
        Character = 0,
        CharStatus = 1,
        Gold_Item = 2,
        Quest_Achieve = 3,
        Combat = 4,
        Event = 5,
        Contents = 6,
        Guild = 7,
        Rank = 8,
        Arena = 9,
        Plaza = 10,
        BattleField = 11,
        Siege = 12,
        ShopDisplayTimeChange = 13,
        FieldBoss = 14,
        Count = 15,
    }

    [KeyedBy(typeof(ConfigType))] public SceneObject[] m_uiConfigurations = [];
    [KeyedBy(typeof(ConfigType))] public SceneObject[] m_uiHighlights = [];

    public override void OnAwake()
    {
        if (ClientSettings.Current.IsDeveloper)
            RefreshUI();
        else
            Close();
    }

    public void OnClick_ConfigButton(ConfigType type)
    {
        m_lastConfigType = type;
        RefreshUI();
    }

    public void OnClick_Close() => Close();

    public void OnClickScript()
    {
        Close();
        UIManager.instance.Open<UI_CheatConsole>();
    }

    public void RefreshUI()
    {
        // Both arrays need an entry for each value below Count; a shorter one throws here.
        for (var i = 0; i < (int)ConfigType.Count; i++)
            m_uiConfigurations[i].Active = m_uiHighlights[i].Active = i == (int)m_lastConfigType;
    }
}
