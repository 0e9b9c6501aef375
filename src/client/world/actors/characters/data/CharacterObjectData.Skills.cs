// The skills in the character's slots. Every list has one entry a slot, empty ones too.
public partial class CharacterObjectData
{
    /// <summary>
    /// Fixed lengths of the specialisation lists: ToSlots cuts longer input down to them, and
    /// GetSpecializeSlots pads shorter lists with empty slots.
    /// </summary>
    private const int SpecializeSlots = 2, SpecializeChainSlots = 3;

    private CharSkill m_SkillPointInfo;

    /// <summary>Null until <see cref="InitSkillOptionSet"/>.</summary>
    public SkillOptionSet? SkillOptionSet { get; private set; }

    public CharSkill SkillPointInfo
    {
        get => m_SkillPointInfo;
        set => m_SkillPointInfo = value;
    }

    /// <summary>
    /// The point has to fit a short, at most 32767, because the cast narrows it.
    /// </summary>
    public void SetSkill_FreeSP(int point) => m_SkillPointInfo.freeSkillPoint = (short)point;

    public void SetSkill_PaidSP(int point) => m_SkillPointInfo.paidSkillPoint = (short)point;

    /// <summary>
    /// The first call creates the set; later ones empty that same instance and return it, so
    /// references held elsewhere stay valid.
    /// </summary>
    public SkillOptionSet InitSkillOptionSet()
    {
        SkillOptionSet?.Clear();
        return SkillOptionSet ??= new(this);
    }

    /// <summary>
    /// Writes the preset to both places that hold it, Preset and the record, so that they agree.
    /// Stats are not recalculated here.
    /// </summary>
    public void SetSkillPresetSub(SkillPreset skillPreset) => Preset.SkillPreset = m_fieldCharInfo.skillPreset = skillPreset;

    /// <summary>
    /// Writes only when the new preset differs by Equals from the one held, and tells the caller
    /// whether it did.
    /// </summary>
    public void SetSkillPreset(SkillPreset skillPreset, out bool isPresetChange)
    {
        isPresetChange = !Preset.SkillPreset.Equals(skillPreset);
        if (isPresetChange)
            SetSkillPresetSub(skillPreset);
    }

    /// <summary>
    /// An empty list is enough for StatusValue, since Refill falls back to the client's sum when
    /// there are no entries. Values the server sent earlier are kept.
    /// </summary>
    public void SetSkillPreset(SkillPreset skillPreset)
    {
        SetSkillPresetSub(skillPreset);
        StatusValue ??= [];
    }

    /// <summary>
    /// The order matters: the calculation reads the skill slots of the new preset and the server's
    /// values, so both must be in place before it. StatusOrig is not refilled; that takes
    /// CalcStatusOriginal.
    /// </summary>
    public void SetSkillPreset(SkillPreset skillPreset, StatusList statusList)
    {
        SetSkillPresetSub(skillPreset);
        SetServerStatus(statusList);
        CalcStatusCurrent();
    }

    /// <summary>Slots beyond the given ones keep their skills.</summary>
    public void SetSkill_SlotInfo(SkillInfo[] skillInfos)
    {
        // This is the preset's own array, changed in place, and it must not be null. With five
        // slots, three infos replace slots 0 to 2 and keep 3 and 4; of seven infos the last two
        // are dropped.
        var slots = Preset.SkillPreset.charSlotSkillArr!;
        skillInfos.AsSpan(0, Math.Min(skillInfos.Length, slots.Length)).CopyTo(slots);
        m_fieldCharInfo.skillPreset.charSlotSkillArr = slots;
    }

    /// <summary>
    /// An empty slot gives null instead of being left out, so the position in the list is still the
    /// slot number.
    /// </summary>
    public List<Skill?> GetCurrentSkills() => [.. Preset.SkillPreset.charSlotSkillArr!.Select(slot => IsSet(slot) ? SkillOf(slot) : null)];

    public List<SkillLevelDataBlock.Handle> GetCurrentSkillLevelDatas() =>
        [.. Preset.SkillPreset.charSlotSkillArr!.Select(slot => IsSet(slot) ? LevelDataOf(slot) : default)];

    /// <summary>
    /// Unlike GetCurrentSkills this does not test IsSet: an empty slot is looked up with index 0,
    /// and its entry is what the table returns for that.
    /// </summary>
    public List<Skill?> GetCurrentSpecializeSkills() => GetSpecializeSlots(chain: false).ConvertAll(SkillOf);

    public List<Skill?> GetCurrentSpecializeChainSkills() => GetSpecializeSlots(chain: true).ConvertAll(SkillOf);

    public List<SkillLevelDataBlock.Handle> GetCurrentSpecializeSkillLevelDatas() => GetSpecializeSlots(chain: false).ConvertAll(LevelDataOf);

    public List<SkillLevelDataBlock.Handle> GetCurrentSpecializeChainSkillLevelDatas() => GetSpecializeSlots(chain: true).ConvertAll(LevelDataOf);

    public void SetSpecializeActiveSkillInfo(SkillInfo[] skillInfos) => m_fieldCharInfo.specializeActiveSkill = skillInfos;

    public void SetSpecializeChainSkillInfo(SkillInfo[] skillInfos) => m_fieldCharInfo.specializeChainSkill = skillInfos;

    public void SetSpecializeActiveSkillInfo(SpecializeInfo?[] specialInfos) => SetSpecializeActiveSkillInfo(ToSlots(specialInfos, SpecializeSlots));

    public void SetSpecializeChainSkillInfo(SpecializeInfo?[] specialInfos) => SetSpecializeChainSkillInfo(ToSlots(specialInfos, SpecializeChainSlots));

    /// <summary>
    /// Both numbers must be set; a slot with a skill index but levelIndex 0 counts as empty.
    /// </summary>
    private static bool IsSet(SkillInfo slot) => slot.index != 0 && slot.levelIndex != 0;

    private static Skill? SkillOf(SkillInfo slot) => SkillDataTable.instance.GetSkill(slot.index);

    private static SkillLevelDataBlock.Handle LevelDataOf(SkillInfo slot) => SkillDataTable.instance.GetSkillLevelData(slot.levelIndex);

    /// <summary>
    /// Entry i goes to slot i, and one that is null or has no level row leaves its slot empty
    /// without moving the others. For a count of 3, the input a, null, c fills slots 0 and 2.
    /// </summary>
    private static SkillInfo[] ToSlots(SpecializeInfo?[] specialInfos, int count)
    {
        var slots = new SkillInfo[count];
        for (var i = 0; i < Math.Min(count, specialInfos.Length); i++)
        {
            // The skill index is taken from the level row itself, so the two numbers of a slot
            // belong together.
            if (SkillDataTable.instance.GetSkillLevelData(specialInfos[i]?.Data.ActiveSkillLevelIndex ?? 0) is { IsNull: false } level)
                slots[i] = new() { index = level.SkillIndex, levelIndex = level.Index };
        }
        return slots;
    }

    /// <summary>Specialisation skills do not count in the arena.</summary>
    private List<SkillInfo> GetSpecializeSlots(bool chain)
    {
        // For the player's character even a plain read through the getters above applies the
        // preset, and it does so before the lists are fetched.
        if (IsPlayerCharacter)
            UserDataStorage.SpecializeInfo.Value.ApplyPreset();

        // In the arena the list is null, yet the result still has its two or three entries, all of
        // them empty.
        var slots = SceneManager.instance.IsArenaPvpScene() ? null : chain ? m_fieldCharInfo.specializeChainSkill : m_fieldCharInfo.specializeActiveSkill;
        return [.. Enumerable.Range(0, chain ? SpecializeChainSlots : SpecializeSlots).Select(i => slots?.ElementAtOrDefault(i) ?? default)];
    }
}
