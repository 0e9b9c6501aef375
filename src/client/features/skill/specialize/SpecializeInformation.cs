using static SpecializeActiveType;

/// <summary>One level of a specialisation, as it stands for the selected character.</summary>
public sealed class SpecializeInfo(SpecializeData data)
{
    public SpecializeData Data { get; } = data;

    /// <summary>The character's level is too low for it.</summary>
    public bool Locked { get; set; } = true;

    /// <summary>It is in a slot.</summary>
    public bool Activated { get; set; }

    public bool Owned => true;
    public SpecializeActiveType ActiveType => Data.ActiveType;
    public float Cooldown => SkillLevel is { IsNotNull: true } level ? level.CoolDown : 0;
    public E_TARGETOR ActiveTargetType => SkillLevel is { IsNotNull: true } level ? level.ActiveTargetType : E_TARGETOR.TARGET_NONE;
    public ActiveSkillTargetor? ActiveTargetor => SkillDataTable.instance.TryGetTargetor(Data.ActiveSkillLevelIndex, out var targetor) ? targetor : null;
    public int ActiveStateWorktime => SkillLevel is { IsNotNull: true, ActiveStateIndices.Count: > 0 } level ? level.ActiveStateWorkTime : 0;

    private SkillLevelDataBlock.Handle SkillLevel => SkillDataTable.instance.GetSkillLevelData(Data.ActiveSkillLevelIndex);
}

/// <summary>The specialisations of the selected character's classes: which of them it holds, and which are in its slots as the server last said.</summary>
public sealed class SpecializeInformation
{
    public const int ActiveSlots = 2, PassiveSlots = 10, ChainSlots = 3;

    public static readonly SpecializeActiveType[] Kinds = [ActiveSkill, PassiveSkill, ChainSkill];

    private readonly OrderedDictionary<int, SpecializeInfo> m_SpecializeInfoDic = [];
    private readonly HashSet<int> m_HaveSpecializeSkillIndexHashset = [];

    /// <summary>The highest held level of each line, by the index of its first level.</summary>
    private readonly Dictionary<int, SpecializeInfo> m_LearnSpecializeInfoDic = [];
    private readonly Subscriptions m_whileInitialized = new();
    private bool m_initialized;
    private int m_ActiveSkillSlotCount, m_PassiveSkillSlotCount, m_ChainSkillSlotCount;

    public SpecializeInfo?[] ActiveSpecializeSkill { get; } = new SpecializeInfo?[ActiveSlots];
    public SpecializeInfo?[] PassiveSpecializeSkill { get; } = new SpecializeInfo?[PassiveSlots];
    public SpecializeInfo?[] ChainSpecializeSkill { get; } = new SpecializeInfo?[ChainSlots];
    public int MaxSpecializeSkillPoint { get; set; }
    public int UsedSpecializeSkillPoint { get; set; }
    public int RemainSpecializeSkillPoint => MaxSpecializeSkillPoint - UsedSpecializeSkillPoint;
    public IEnumerable<SpecializeInfo> LearnSpecializeInfoEnumerator => m_LearnSpecializeInfoDic.Values;

    /// <summary>From the second awakening on, specialisations can be reinforced and chained.</summary>
    public static bool IsAdvanced => Character is { } character && UtilCode.IsReachAwakenGrade(character.CharacterTableIndex, (int)AwakenGrade.Grade_2);

    /// <summary>The category that the character may reinforce.</summary>
    public static SpecializeCategory OwnCategory => Character?.Record?.SpecializeSkillCategory ?? SpecializeCategory.None;

    internal static CharacterObjectData? Character => Engine.EngineObjects.Exists(CharacterManager.instance) ? CharacterManager.instance.GetSelectedCharacterObjectData() : null;

    public static string GetTargetTypeText(E_TARGETOR target) => target switch
    {
        E_TARGETOR.TARGET_ALLY => TextEnum.SPECIALIZEINFORMATION_USER.Text(),
        E_TARGETOR.TARGET_ENEMY => TextEnum.SPECIALIZEINFORMATION_ENEMY.Text(),
        E_TARGETOR.TARGET_PARTY => TextEnum.SPECIALIZEINFORMATION_PARTY.Text(),
        _ => "",
    };

    /// <summary>Makes every <see cref="SpecializeInfo"/> anew. Nobody is told: the lines and slots that use them come next.</summary>
    public void Init()
    {
        Clear();
        m_SpecializeInfoDic.Clear();
        if (Character is not { } character)
            return;

        AddMissingRows(character);
        m_whileInitialized.Listen(character.LevelChanged, OnLevelChanged);
        ReadLevel(character.Level);
        m_initialized = true;
    }

    public void Clear()
    {
        m_whileInitialized.Clear();
        m_initialized = false;
    }

    public void OnLevelChanged(int level, ParameterType param)
    {
        ReadLevel(level);
        Notify();
    }

    /// <summary>The rows of the new class stay locked until the next list or level.</summary>
    public void OnCharacterAwaken()
    {
        if (m_initialized && Character is { } character)
            AddMissingRows(character);
    }

    public void OnChangeCharacterAwaken()
    {
        if (m_initialized)
            Init();
    }

    public void SetLearnSpecializeInfos(IEnumerable<Share.SpecializeInfo> records)
    {
        m_HaveSpecializeSkillIndexHashset.Clear();
        m_LearnSpecializeInfoDic.Clear();
        foreach (var record in records)
            AddLearnSpecializeInfo(record);
    }

    public void AddLearnSpecializeInfo(Share.SpecializeInfo record)
    {
        m_HaveSpecializeSkillIndexHashset.Add(record.specializeIndex);
        if (Get(record.specializeIndex) is { } info && info.Data.Level > (GetLearnSpecializeInfo(info)?.Data.Level ?? 0))
            m_LearnSpecializeInfoDic[info.Data.GetFirstLevelSpecializeData().Index] = info;
    }

    /// <summary>The highest level that the character holds of the same line.</summary>
    public SpecializeInfo? GetLearnSpecializeInfo(SpecializeInfo? info) =>
        info is null ? null : m_LearnSpecializeInfoDic.GetValueOrDefault(info.Data.GetFirstLevelSpecializeData().Index);

    /// <summary>Finds the slots' contents again after <see cref="Init"/>.</summary>
    public void UpdatePresetInfo()
    {
        foreach (var kind in Kinds)
            ActivatedSpecializeSkill(kind, [.. GetEquipSpecializeInfosByType(kind).Select(static info => info?.Data.Index ?? 0)]);
    }

    public void SetPresetInfo(SpecializePresetData preset)
    {
        foreach (var info in Kinds.SelectMany(GetEquipSpecializeInfosByType))
            info?.Activated = false;
        foreach (var kind in Kinds)
            ActivatedSpecializeSkill(kind, preset.IndicesOf(kind));
    }

    /// <summary>An index that the character does not hold leaves its slot empty.</summary>
    public void ActivatedSpecializeSkill(SpecializeActiveType kind, int[] indices)
    {
        var slots = GetEquipSpecializeInfosByType(kind);
        for (var i = 0; i < Math.Min(slots.Length, indices.Length); i++)
        {
            slots[i] = m_HaveSpecializeSkillIndexHashset.Contains(indices[i]) ? Get(indices[i]) : null;
            slots[i]?.Activated = true;
        }
    }

    /// <summary>Hands the slots to the character, for its pad.</summary>
    public void ApplyPreset()
    {
        Character?.SetSpecializeActiveSkillInfo(ActiveSpecializeSkill);
        Character?.SetSpecializeChainSkillInfo(ChainSpecializeSkill);
        Notify();
    }

    public int GetEmptySlotCount(SpecializeActiveType kind) => GetSlotCountByType(kind) - GetEquipSpecializeInfosByType(kind).Count(static info => info is not null);

    public int GetUnequipedSpecializeCount(SpecializeActiveType kind) =>
        LearnSpecializeInfoEnumerator.Count(info => info.ActiveType == kind && !GetEquipSpecializeInfosByType(kind).Contains(info));

    /// <summary>-1 when no slot of the kind has that skill level.</summary>
    public int GetActiveSkillSlotIndex(SpecializeActiveType kind, int skillLevelIndex) =>
        System.Array.FindIndex(GetEquipSpecializeInfosByType(kind), info => info?.Data.SkillLevelIndex == skillLevelIndex);

    public SpecializeInfo? GetBySlot(SpecializeActiveType kind, byte slot) => GetEquipSpecializeInfosByType(kind).ElementAtOrDefault(slot);

    /// <summary>Whether any of the cooldowns may be that of an active specialisation, or of an ethos weapon's.</summary>
    public bool IsActiveSpecializeSkill(SkillCoolTimeInfo[] coolTimes) =>
        HasAny(ActiveSkill, coolTimes)
        || Character?.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WEAPON) is { itemData.SubType: E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON, CanSelectEthosSkill: true };

    public bool IsChainSpecializeSkill(SkillCoolTimeInfo[] coolTimes) => HasAny(ChainSkill, coolTimes);

    public IReadOnlyList<SpecializeInfo> GetAllInfo() => m_SpecializeInfoDic.Values;

    public SpecializeInfo? Get(int index) => m_SpecializeInfoDic.GetValueOrDefault(index);

    public IEnumerable<SpecializeInfo> GetByCategory(SpecializeCategory category) => GetAllInfo().Where(info => info.Data.Category == category);

    /// <summary>How many slots of the kind the character's level has opened.</summary>
    public int GetSlotCountByType(SpecializeActiveType kind) => kind switch
    {
        ActiveSkill => m_ActiveSkillSlotCount,
        PassiveSkill => m_PassiveSkillSlotCount,
        ChainSkill => m_ChainSkillSlotCount,
        _ => 0,
    };

    public SpecializeInfo?[] GetEquipSpecializeInfosByType(SpecializeActiveType kind) => kind switch
    {
        ActiveSkill => ActiveSpecializeSkill,
        PassiveSkill => PassiveSpecializeSkill,
        ChainSkill => ChainSpecializeSkill,
        _ => [],
    };

    private static void Notify() => UserDataStorage.SpecializeInfo.NotifyValueChange(ParameterType.None);

    private bool HasAny(SpecializeActiveType kind, SkillCoolTimeInfo[] coolTimes) =>
        GetEquipSpecializeInfosByType(kind).Take(GetSlotCountByType(kind)).Any(info => coolTimes.Any(coolTime => coolTime.levelIndex == info?.Data.ActiveSkillLevelIndex));

    private void AddMissingRows(CharacterObjectData character)
    {
        foreach (var row in SpecializeDataTable.instance.GetListByCharIndexLineUp(character.CharacterTableIndex))
            m_SpecializeInfoDic.TryAdd(row.Index, new(row));
    }

    private void ReadLevel(int level)
    {
        (m_ActiveSkillSlotCount, m_PassiveSkillSlotCount, m_ChainSkillSlotCount) = CharacterStatusDataTable.instance.GetItem(Character?.CharacterTableIndex ?? 0, level) is { IsNotNull: true } row
            ? (row.SpecializeActiveSkillSlotCount, row.SpecializePassiveSkillSlotCount, row.SpecializeChainSkillSlotCount)
            : default;
        foreach (var info in GetAllInfo())
            info.Locked = level < info.Data.LevelLimit;
    }
}
