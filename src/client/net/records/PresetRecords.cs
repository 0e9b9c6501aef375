public record struct SkillInfo : ISerializer<SkillInfo>
{
    public int index;
    public int levelIndex;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref index);
        se.Serialize(ref levelIndex);
    }
}

/// <summary>The serials of the worn equipment; 0 is an empty slot.</summary>
public struct EquipPreset : ISerializer<EquipPreset>
{
    public int[] snArr;
    public bool isVisibleHead;
    public bool isVisibleWing;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref snArr, 14);
        se.Serialize(ref isVisibleHead);
        se.Serialize(ref isVisibleWing);
    }
}

public struct CostumePreset : ISerializer<CostumePreset>
{
    public int[] snArr;
    public bool[] visible;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref snArr, 10);
        se.Serialize(ref visible, 10);
    }
}

public struct PetPreset : ISerializer<PetPreset>
{
    public int[] snArr;
    public byte[] visible;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref snArr, 1);
        se.Serialize(ref visible, 1);
    }
}

public struct SoulItemPreset : ISerializer<SoulItemPreset>
{
    public int[] snArr;

    public void Serialize(Serializer se) => se.Serialize(ref snArr, 2);
}

public struct SpecializePresetData : ISerializer<SpecializePresetData>
{
    public Share.SpecializeInfo[] activeSkillSlot;
    public Share.SpecializeInfo[] chainSkillSlot;
    public Share.SpecializeInfo[] passiveSkillSlot;

    /// <param name="indicesOf">What each slot of a kind holds; 0 is an empty one.</param>
    public static SpecializePresetData Of(Func<SpecializeActiveType, IEnumerable<int>> indicesOf)
    {
        return new()
        {
            activeSkillSlot = Slots(SpecializeActiveType.ActiveSkill),
            chainSkillSlot = Slots(SpecializeActiveType.ChainSkill),
            passiveSkillSlot = Slots(SpecializeActiveType.PassiveSkill),
        };

        Share.SpecializeInfo[] Slots(SpecializeActiveType kind) => [.. indicesOf(kind).Select(static index => new Share.SpecializeInfo { specializeIndex = index })];
    }

    public readonly int[] IndicesOf(SpecializeActiveType kind)
    {
        var slots = kind == SpecializeActiveType.ActiveSkill ? activeSkillSlot : kind == SpecializeActiveType.ChainSkill ? chainSkillSlot : passiveSkillSlot;
        return [.. (slots ?? []).Select(static slot => slot.specializeIndex)];
    }

    public void Serialize(Serializer se)
    {
        se.SerializeRecords(ref activeSkillSlot, 2);
        se.SerializeRecords(ref chainSkillSlot, 3);
        se.SerializeRecords(ref passiveSkillSlot, 10);
    }
}

/// <summary>Which preset is put on for a kind of content.</summary>
public struct BindPreset : ISerializer<BindPreset>
{
    public int presetGroup;
    public E_CHARACTER_PRESET_TYPE presetType;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref presetGroup);
        PackHelper.Serialize(se, ref presetType);
    }
}

public struct SkillCoolTimeInfo : ISerializer<SkillCoolTimeInfo>
{
    public int skillSlotPos;
    public int index;
    public int levelIndex;

    /// <summary>In milliseconds.</summary>
    public long cooldownRemained;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref skillSlotPos);
        se.Serialize(ref index);
        se.Serialize(ref levelIndex);
        se.Serialize(ref cooldownRemained);
    }
}

public struct CharSkill : ISerializer<CharSkill>
{
    public short freeSkillPoint;
    public short paidSkillPoint;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref freeSkillPoint);
        se.Serialize(ref paidSkillPoint);
    }
}

/// <summary>The item sets that count for a character, and their items.</summary>
public struct CharItemSet : ISerializer<CharItemSet>
{
    public ushort itemSetIndexArrSize;
    public ushort itemIndexArrSize;
    public uint[] itemSetIndexArr;
    public uint[] itemIndexArr;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref itemSetIndexArrSize);
        se.Serialize(ref itemIndexArrSize);
        se.Serialize(ref itemSetIndexArr, itemSetIndexArrSize);
        se.Serialize(ref itemIndexArr, itemIndexArrSize);
    }
}
