/// <summary>
/// The selected character's skills and points, as of the last <see cref="Init"/>. A change is a proposed preset that goes to the server;
/// the character's own preset changes with the reply.
/// </summary>
public sealed partial class SkillModel
{
    public static readonly SkillModel m_Model = new();

    private SkillModel() => (ActiveSkills, PassiveSkills) = (new(this), new(this));

    public ActiveSkillCollection ActiveSkills { get; }
    public PassiveSkillCollection PassiveSkills { get; }

    /// <summary>What the current preset leaves.</summary>
    public int RemainPoint => GetRemainPoint(GetSelectedSkillPreset());

    private static SkillDataTable Table => SkillDataTable.instance;

    public void Init()
    {
        ActiveSkills.Init();
        PassiveSkills.Init();
    }

    public CharacterObjectData? GetSelectedCharacterObjectData() => CharacterManager.instance.GetSelectedCharacterObjectData();

    /// <summary>It shares its arrays with the character's: change a clone.</summary>
    public SkillPreset GetSelectedSkillPreset() => GetSelectedCharacterObjectData()?.Preset.SkillPreset ?? default;

    public void SetSelectedSkillPreset(SkillPreset skillPreset) => GetSelectedCharacterObjectData()?.SetSkillPresetSub(skillPreset);

    public int GetTotalPoint() => GetSelectedCharacterObjectData()?.SkillPointInfo is { } points ? points.freeSkillPoint + points.paidSkillPoint : 0;

    public int GetUsedPoint(SkillPreset skillPreset) => GetUsedPoint_Active(skillPreset) + GetUsedPoint_Passive(skillPreset);

    public int GetUsedPoint_Active(SkillPreset skillPreset) => (skillPreset.enhanceActiveSkillArr ?? []).Sum(static learned =>
        Enumerable.Range(1, ActiveSkillCollection.LevelOf(learned)).Sum(level => Table.GetSkillLevelData(learned.index, level) is { IsNotNull: true } row ? row.SP : 0));

    public int GetUsedPoint_Passive(SkillPreset skillPreset) => (skillPreset.enhancePassiveSkillArr ?? []).Sum(static learned =>
        Table.GetSkillPassive(learned.index) is { } skill ? skill.LevelDatas.Take(skill.GetLevelByLevelDataIndex(learned.levelIndex)).Sum(static row => row.SP) : 0);

    public int GetRemainPoint(SkillPreset skillPreset) => GetTotalPoint() - GetUsedPoint(skillPreset);

    public int GetEmptyActiveSkillSlotIndex(SkillPreset skillPreset) => System.Array.FindIndex(skillPreset.charSlotSkillArr ?? [], static slot => slot.index < 1);

    public bool ValidateActiveSkillEnhancements(SkillPreset skillPreset) =>
        ActiveSkills.m_EnableIndices.IsSubsetOf((skillPreset.enhanceActiveSkillArr ?? []).Take(skillPreset.enhanceActiveSkillArrCount).Select(static learned => learned.index));

    /// <summary>Does nothing while an earlier preset awaits its reply.</summary>
    public void ApplyToServer(SkillPreset skillPreset)
    {
        if (GetSelectedCharacterObjectData() is { } character)
            PacketFlow.CS_CharacterSkillPreset(character.CharacterNumber, PresetHandler.CurrentPresetType, skillPreset);
    }

    /// <summary>The current preset with every point given back. The slots keep their skills.</summary>
    public SkillPreset ProposeReset()
    {
        var preset = GetSelectedSkillPreset();
        return Counted(preset with
        {
            charSlotSkillArr = AtFirstLevel(preset.charSlotSkillArr),
            enhanceActiveSkillArr = AtFirstLevel(preset.enhanceActiveSkillArr),
            enhancePassiveSkillArr = [],
        });

        static SkillInfo[] AtFirstLevel(SkillInfo[]? skills) =>
            [.. (skills ?? []).Select(static skill => Table.GetSkillLevelData(skill.index, 1) is { IsNotNull: true } first ? skill with { levelIndex = first.Index } : skill)];
    }

    /// <summary>The preset with the counts and the points that its lists make.</summary>
    internal SkillPreset Counted(SkillPreset preset) => preset with
    {
        enhanceActiveSkillArrCount = (short)(preset.enhanceActiveSkillArr?.Length ?? 0),
        enhancePassiveSkillArrCount = (short)(preset.enhancePassiveSkillArr?.Length ?? 0),
        usedSkillPoint = (short)GetUsedPoint(preset),
    };

    internal static int IndexOf(SkillInfo[]? skills, int skillIndex) => System.Array.FindIndex(skills ?? [], skill => skill.index == skillIndex);

    /// <summary>The skills that some columns of the class's levels name, each with the first level that has it, in the order of the last level.</summary>
    internal List<int> ReadClassSkills(int columns, Func<CharacterStatusDataBlock.Handle, int, int> column, HashSet<int> enabled, Dictionary<int, int> openLevels)
    {
        enabled.Clear();
        openLevels.Clear();
        if (GetSelectedCharacterObjectData() is not { } character)
            return [];

        var levels = CharacterStatusDataTable.instance;
        foreach (var row in levels.GetItems(character.CharacterTableIndex))
            SkillsOf(row).ForEach(skill => openLevels.TryAdd(skill, row.Level));
        enabled.UnionWith(SkillsOf(levels.GetItem(character.CharacterTableIndex, character.Level)));
        return SkillsOf(levels.GetItem_MaxLevel(character.CharacterTableIndex));

        List<int> SkillsOf(CharacterStatusDataBlock.Handle row) =>
            row.IsNull ? [] : [.. Enumerable.Range(1, columns).Select(number => column(row, number)).Where(static skill => skill > 0)];
    }
}
