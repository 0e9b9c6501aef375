public partial record struct SkillInfo : ISerializer<SkillInfo>
{
    /// <summary>
    /// Being a record struct gives this type equality by value, which SkillPreset relies on when it
    /// compares whole arrays of skills.
    /// </summary>
    public int index;
    public int levelIndex;
}

/// <summary>The serials of the worn equipment; 0 is an empty slot.</summary>
public partial struct EquipPreset : ISerializer<EquipPreset>
{
    [Count(14)] public int[] snArr;
    public bool isVisibleHead;
    public bool isVisibleWing;
}

public partial struct CostumePreset : ISerializer<CostumePreset>
{
    [Count(10)] public int[] snArr;
    /// <summary>
    /// As long as snArr above. PetPreset keeps its visible entries as bytes, not bools.
    /// </summary>
    [Count(10)] public bool[] visible;
}

public partial struct PetPreset : ISerializer<PetPreset>
{
    [Count(1)] public int[] snArr;
    [Count(1)] public byte[] visible;
}

public partial struct SoulItemPreset : ISerializer<SoulItemPreset>
{
    [Count(2)] public int[] snArr;
}

public partial struct SpecializePresetData : ISerializer<SpecializePresetData>
{
    [Count(2)] public Share.SpecializeInfo[] activeSkillSlot;
    [Count(3)] public Share.SpecializeInfo[] chainSkillSlot;
    [Count(10)] public Share.SpecializeInfo[] passiveSkillSlot;

    /// <param name="indicesOf">What each slot of a kind holds; 0 is an empty one.</param>
    public static SpecializePresetData Of(Func<SpecializeActiveType, IEnumerable<int>> indicesOf)
    {
        // Asks indicesOf once for each kind. Nothing is padded or cut, so the callback has to
        // bring 2, 3 and 10 entries to agree with the counts declared above.
        return new()
        {
            activeSkillSlot = Slots(SpecializeActiveType.ActiveSkill),
            chainSkillSlot = Slots(SpecializeActiveType.ChainSkill),
            passiveSkillSlot = Slots(SpecializeActiveType.PassiveSkill),
        };

        // The spread runs the sequence at once. Empty slots are kept, so 7, 0 becomes two entries
        // and positions hold.
        Share.SpecializeInfo[] Slots(SpecializeActiveType kind) => [.. indicesOf(kind).Select(static index => new Share.SpecializeInfo { specializeIndex = index })];
    }

    public readonly int[] IndicesOf(SpecializeActiveType kind)
    {
        // Whatever is neither ActiveSkill nor ChainSkill gets the passive slots, so a kind added
        // to the enum would land there too.
        var slots = kind == SpecializeActiveType.ActiveSkill ? activeSkillSlot : kind == SpecializeActiveType.ChainSkill ? chainSkillSlot : passiveSkillSlot;
        // A default value has null arrays and yields an empty result, not a row of zeros. The
        // result is a new array; changing it leaves the slots alone.
        return [.. (slots ?? []).Select(static slot => slot.specializeIndex)];
    }
}

/// <summary>Which preset is put on for a kind of content.</summary>
public partial struct BindPreset : ISerializer<BindPreset>
{
    public int presetGroup;
    /// <summary>
    /// CharacterPreset holds its presetType as an int, so going from one to the other needs a cast.
    /// </summary>
    public E_CHARACTER_PRESET_TYPE presetType;
}

public partial struct SkillCoolTimeInfo : ISerializer<SkillCoolTimeInfo>
{
    public int skillSlotPos;
    public int index;
    public int levelIndex;

    /// <summary>In milliseconds.</summary>
    public long cooldownRemained;
}

public partial struct CharSkill : ISerializer<CharSkill>
{
    public short freeSkillPoint;
    public short paidSkillPoint;
}

/// <summary>The item sets that count for a character, and their items.</summary>
public partial struct CharItemSet : ISerializer<CharItemSet>
{
    /// <summary>
    /// Both sizes stand before the arrays whose lengths they give. Whoever replaces an array must
    /// set its size as well, to 65535 at most.
    /// </summary>
    public ushort itemSetIndexArrSize;
    public ushort itemIndexArrSize;
    [Count(nameof(itemSetIndexArrSize))] public uint[] itemSetIndexArr;
    [Count(nameof(itemIndexArrSize))] public uint[] itemIndexArr;
}
