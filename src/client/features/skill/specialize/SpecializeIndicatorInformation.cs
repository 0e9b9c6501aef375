/// <summary>The red dots of the specialisations: new ones, empty slots and points to spend. It announces the new ones, too.</summary>
public sealed class SpecializeIndicatorInformation() : IndicatorInformation(IndicatorTarget.Specialize, E_CONTENT_TYPE.SPECIALIZE)
{
    /// <summary>The first levels that have opened since the login and were not selected yet.</summary>
    private readonly HashSet<SpecializeData> m_Unseen = [];
    /// <summary>
    /// The level and class up to which rows have already been looked at. Login sets them, and
    /// PrepareGetNewSpecializeSkill moves them on after each look, so the same level is not
    /// announced twice. Level 0 marks a look made after an awakening.
    /// </summary>
    private int m_BeforeCharacterLevel, m_BeforeCharacterIndex;

    public XAction OnNeedToCheckEmptyActiveSpecializeSlot { get; } = new();
    /// <summary>
    /// Raised when m_Unseen may have changed: after a level or an awakening, and when a new one has
    /// been selected.
    /// </summary>
    public XAction OnNeedToCheckGetNewSpecializeSkill { get; } = new();
    public XAction OnNeedToCheckCanReinforceSpecializeSkill { get; } = new();

    private static SpecializeInformation State => UserDataStorage.SpecializeInfo.Value;

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        // What the character's level had opened before the login counts as seen, because the login
        // level becomes the lower bound of the next look.
        m_Unseen.Clear();
        (m_BeforeCharacterLevel, m_BeforeCharacterIndex) = (characterObjectData.Level, characterObjectData.CharacterTableIndex);
        WhileLoggedIn.Listen(characterObjectData.LevelUp, OnPlayerLevelChanged);
        WhileLoggedIn.Add(PacketFlow_Awaken.On_SC_ChracterAwaken, OnCharacterAwaken);
        WhileLoggedIn.Bind(UserDataStorage.SpecializeInfo, OnSpecializeInfoChanged);
    }

    public bool HasGetNewSpecialSkillByType(SpecializeActiveType kind) => m_Unseen.Any(row => row.ActiveType == kind);

    public bool HasGetNewSpecializeSkill() => m_Unseen.Count > 0;

    /// <summary>
    /// The set holds first-level rows alone, so the question is answered with false for a higher
    /// level of the same line.
    /// </summary>
    public bool HasGetNewSpecialSkillBySpecializeInfo(SpecializeInfo? info) => info is not null && m_Unseen.Contains(info.Data);

    public void ClearGetNewSpecialSkillBySpecialinzeInfo(SpecializeInfo? info)
    {
        // The result of Remove doubles as the test: selecting the same one again finds nothing to
        // remove and raises no event.
        if (info is null || !m_Unseen.Remove(info.Data))
            return;

        OnNeedToCheckGetNewSpecializeSkill.DoEach();
        SetSpecializeIndicatorState();
    }

    /// <summary>A slot is free, and something could go into it.</summary>
    public bool HasEmptySpecilizeSlot(SpecializeActiveType kind) => State.GetEmptySlotCount(kind) > 0 && State.GetUnequipedSpecializeCount(kind) > 0;

    /// <summary>Of the character's own category: no other can be reinforced.</summary>
    public bool CanAnyRainforceSpecializeSkill() => State.LearnSpecializeInfoEnumerator.Any(static info =>
        info.Data.Category == SpecializeInformation.OwnCategory && info.Data.NextLevelSpecilizeData?.ReinforceCost <= State.RemainSpecializeSkillPoint);

    /// <summary>
    /// The set of new ones does not depend on this change, so the event for them is not raised
    /// here. The dot is still worked out again, since slots and points feed into it.
    /// </summary>
    private void OnSpecializeInfoChanged(SpecializeInformation information, ParameterType param)
    {
        OnNeedToCheckEmptyActiveSpecializeSlot.DoEach();
        OnNeedToCheckCanReinforceSpecializeSkill.DoEach();
        SetSpecializeIndicatorState();
    }

    private void OnPlayerLevelChanged(int level, ParameterType param) => AnnounceNew(level);

    private void OnCharacterAwaken(int awakenCharIndex)
    {
        // Zero lifts the lower bound, so that rows of the new class count even if their limit lies
        // far below the current level. At level 60, a row with limit 20 passes.
        // m_BeforeCharacterIndex must still name the old class here, because the look uses it to
        // leave out what that class had already.
        m_BeforeCharacterLevel = 0;
        AnnounceNew(CharacterObjectData!.Level);
    }

    private void AnnounceNew(int level)
    {
        var fresh = PrepareGetNewSpecializeSkill(level);
        // Raised even when nothing is fresh, because the look may also have dropped rows of a
        // class that was left.
        OnNeedToCheckGetNewSpecializeSkill.DoEach();
        SetSpecializeIndicatorState();
        if (fresh.Count > 0)
            GameApp.instance.OpeningQueue.AddWindow(() => UI_Alarm_GetSpecializeSkill.Show(fresh));
    }

    /// <summary>What the levels since the last look have opened or, after an awakening, what only the new class brings.</summary>
    private MultiDictionary<SpecializeActiveType, SpecializeInfo> PrepareGetNewSpecializeSkill(int currentLevel)
    {
        var (fresh, characterIndex) = (new MultiDictionary<SpecializeActiveType, SpecializeInfo>(), CharacterObjectData!.CharacterTableIndex);
        foreach (var info in State.GetAllInfo())
        {
            var row = info.Data;
            // The lower bound is exclusive and the upper one inclusive: going from level 10 to 12
            // takes limits 11 and 12, but not 10. Higher levels of a line are skipped, as they
            // come by reinforcing. The last condition applies after an awakening and skips rows
            // that the former class shared.
            if (row.Level != 1 || row.LevelLimit <= m_BeforeCharacterLevel || row.LevelLimit > currentLevel || !UtilCode.IsContainCharIndexInLineUp(characterIndex, row.CharacterIndex)
                || m_BeforeCharacterLevel == 0 && UtilCode.IsContainCharIndexInLineUp(m_BeforeCharacterIndex, row.CharacterIndex))
                continue;

            fresh.Add(info.ActiveType, info);
            m_Unseen.Add(row);
        }

        // No list shows what belongs to a class that the character has left.
        m_Unseen.RemoveWhere(row => !UtilCode.IsContainCharIndexInLineUp(characterIndex, row.CharacterIndex));
        (m_BeforeCharacterLevel, m_BeforeCharacterIndex) = (currentLevel, characterIndex);
        return fresh;
    }

    /// <summary>
    /// One dot stands for three reasons, and any of them lights it. Points to spend count once
    /// IsAdvanced holds, whereas new ones and empty slots count at any grade.
    /// </summary>
    private void SetSpecializeIndicatorState() => SetIndicatorState(
        HasGetNewSpecializeSkill() || SpecializeInformation.IsAdvanced && CanAnyRainforceSpecializeSkill() || SpecializeInformation.Kinds.Any(HasEmptySpecilizeSlot)
            ? IndicatorState.Attention
            : IndicatorState.No);
}
