using Engine;

/// <summary>
/// Says once, in a line that passes by, that something has come to wait for the player, or which content his new level has opened. What waited
/// when he came is no news.
/// </summary>
public sealed class Reminders : GameAppManager
{
    /// <summary>Before it, the first quests tell him what to do.</summary>
    private const int FirstLevel = 10;
    private const string PlayTypesKey = "PlayTypesExplained";

    private static readonly (TextEnum Text, Func<bool> IsWaiting)[] Reasons =
    [
        (TextEnum.ReminderSkillPoints, static () => IndicatorManager.SkillIndicatorInformation.HasUnusedSkillPoint()),
        (TextEnum.ReminderFullBag, static () => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.item].IsFull),
        (TextEnum.ReminderTrial, static () => IndicatorManager.AwakenIndicatorInformation.HasNewTrial),
    ];

    private readonly bool[] m_isKnown = new bool[Reasons.Length];
    private readonly List<(string Name, string Purpose)> m_opened = [];
    private int m_level;
    private CharacterObjectData? m_character;

    /// <summary>Once a second.</summary>
    public void OnUpdate()
    {
        if (!ClientLoading.isHostLoadComplete || CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return;

        var (isNewcomer, hasJustCome) = (character.Level < FirstLevel, character != m_character);
        m_character = character;
        TellOpened(character.Level, hasJustCome);
        if (isNewcomer)
            ExplainPlayTypes();
        for (var i = 0; i < Reasons.Length; i++)
        {
            var isWaiting = !isNewcomer && Reasons[i].IsWaiting();
            if (isWaiting && !hasJustCome && !m_isKnown[i])
            {
                if (!GameApp.instance.OpeningQueue.IsQuiet)
                    continue;
                UI_SystemMessage.Show(Reasons[i].Text);
            }
            m_isKnown[i] = isWaiting;
        }
    }

    /// <summary>When the hero fights by himself for the first time, the player hears what the button for it does.</summary>
    private static void ExplainPlayTypes()
    {
        if (UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Manual || !GameApp.instance.OpeningQueue.IsQuiet || Preferences.Get(PlayTypesKey, 0) != 0)
            return;

        UI_SystemMessage.Show(TextEnum.ReminderPlayTypes);
        Preferences.Set(PlayTypesKey, 1);
    }

    private void TellOpened(int level, bool hasJustCome)
    {
        if (hasJustCome)
            m_opened.Clear();
        else if (level > m_level)
            TellLater(m_level, level);
        m_level = level;
        if (m_opened.Count == 0 || !GameApp.instance.OpeningQueue.IsQuiet)
            return;

        // What several are for is too much for one line.
        var names = string.Join(GameApp.ActiveLanguage == Languages.Korean ? '·' : '・', m_opened.Select(static opened => opened.Name));
        UI_SystemMessage.Show(TextEnum.ReminderOpened.Text(names, m_opened is [var only] ? only.Purpose : ""));
        m_opened.Clear();
    }

    private void TellLater(int oldLevel, int newLevel)
    {
        foreach (var row in ContentLimitDataTable.instance.OpenedBetween(oldLevel, newLevel))
        {
            if (row.Purpose != "")
                m_opened.Add((row.ContentName, row.Purpose));
        }

        // The first one comes with the runes themselves.
        foreach (var relic in RuneDataTable.instance.Relics.Skip(1).Where(relic => relic.LimitLevel > oldLevel && relic.LimitLevel <= newLevel))
            m_opened.Add((relic.Name, relic.Description));
    }
}
