using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;

public sealed class IndexListDictionary : SerializableMultiDictionary<int, int>;

public sealed class TriggerCountTable : SerializableDictionary<int, int>;

/// <summary>One of the four tables that the publisher makes of the skills' trigger files.</summary>
public abstract class TriggerTableBase : DataTableBase, IBuiltFromDocument
{
    public bool IsPreplay;

    public string DocumentName => SkillTriggerSource.Files;
    public string AssetName => GetType().Name;

    public abstract void Build(string[] documentPaths);
}

/// <summary>How many triggers the motion of each skill has.</summary>
public sealed class TriggerTable : TriggerTableBase
{
    public TriggerCountTable m_SkillTriggerTable = new();

    public static TriggerTable? Load() => LoadBlock<TriggerTable>();

    public int GetTriggerCount(int skillIndex) => m_SkillTriggerTable[skillIndex];

    public override void Build(string[] documentPaths) => new SkillTriggerSource { Triggers = this }.ReadFiles(documentPaths);
}

/// <summary>A table with a list of entries for each trigger of each skill.</summary>
public abstract class TriggerListTable : TriggerTableBase
{
    public IndexListDictionary m_SkillTriggerKeyTable = new();

    /// <summary>In the order in which they run; null for a trigger that the table does not have.</summary>
    public List<int>? GetTriggerIndices(int skillIndex, int triggerIndex) =>
        m_SkillTriggerKeyTable.TryGetValue(UtilCode.GetTriggerKey(skillIndex, triggerIndex), out var entries) ? entries : null;
}

/// <summary>A table whose entries are all rows of one block.</summary>
public abstract class TriggerListTable<TBlock> : TriggerListTable where TBlock : TriggerDataBlock, new()
{
    public TBlock m_FunctionDataBlock = new();

    public void Iterate(int skillIndex, int triggerIndex, Action<TBlock, int> action)
    {
        if (GetTriggerIndices(skillIndex, triggerIndex) is not { } rows)
            return;

        foreach (var row in rows)
            action(m_FunctionDataBlock, row);
    }
}

/// <summary>What a server needs to know of the function that a report names.</summary>
/// <param name="StateIndex">0 stands for all states of the skill's level.</param>
/// <param name="Reach">How far from its user it has an effect, at most; 0 for one that goes by the skill's level.</param>
/// <param name="MostHits">How often one use may hit the same victim.</param>
public readonly record struct SkillFunction(FunctionTypes Type, float DamageRatio, int StateIndex, DecisionTargetTypes DecisionTarget, float Reach, int MostHits);

/// <summary>The functions of each trigger.</summary>
public sealed class FunctionTriggerTable : TriggerListTable
{
    private const int MostHitsOfOneShot = 20;

    public List<FunctionTypes> m_FunctionTypeList = [];
    public List<int> m_FunctionOffsetList = [];
    public IndexListDictionary m_PreloadEffectList = new();

    /// <summary>By function type; empty for one that no skill uses.</summary>
    [NotKept] public FunctionTriggerDataBlock?[] FunctionDataBlockList = new FunctionTriggerDataBlock?[(int)FunctionTypes.MAX];

    /// <summary>A data file holds one class a field, so each block is a file within the file.</summary>
    private Dictionary<FunctionTypes, byte[]> m_StoredBlocks = [];

    public static FunctionTriggerTable? Load() => LoadBlock<FunctionTriggerTable>();

    public bool Invoke(AnimationEventController_FunctionPlayer player, int skillIndex, int triggerIndex)
    {
        if (GetTriggerIndices(skillIndex, triggerIndex) is not { } entries)
            return false;

        for (var i = 0; i < entries.Count; i++)
        {
            player.SetFuntionIndices(skillIndex, triggerIndex, i);
            if (BlockOf(entries[i]) is var block && block.Exists())
                block.Invoke(player, m_FunctionOffsetList[entries[i]]);
        }
        return true;
    }

    public bool Contains(int skillIndex, int triggerIndex, FunctionTypes type) =>
        GetTriggerIndices(skillIndex, triggerIndex)?.Exists(entry => m_FunctionTypeList[entry] == type) == true;

    public bool GetPreloadEffects(int skillIndex, [NotNullWhen(true)] out List<int>? effects) =>
        m_PreloadEffectList.TryGetValue(skillIndex, out effects);

    /// <summary>Null when the skill has no such trigger or function. The damage ratio of one that deals none is 0.</summary>
    public SkillFunction? GetFunction(int skillIndex, int triggerIndex, int functionIndex)
    {
        if (triggerIndex is < 0 or >= SkillTriggerSource.MaxTriggers ||
            GetTriggerIndices(skillIndex, triggerIndex) is not { } entries || (uint)functionIndex >= entries.Count)
            return null;

        var entry = entries[functionIndex];
        var way = Math.Max(Read<float>("m_ExpiredDistance"), Read<Vector3>("m_Velocity").Length() * Read<float>("m_ExpiredTime"));
        var size = Read<float>("m_DamageRadius") + Read<float>("m_OuterRadius") + Read<float>("m_ColliderRadius") + Read<float>("m_ExplosionRadius") + Read<Vector3>("m_Bounds").Length() / 2;
        return new(
            m_FunctionTypeList[entry], Read<float>("m_DamageRatio"), Read<int>("m_SkillFuncStateIndex"), Read<DecisionTargetTypes>("m_DecisionTargetTypes"),
            Read<Vector3>("m_Offset").Length() + Read<Vector3>("m_StartOffset").Length() + way + size,
            Read<bool>("m_AllowSingleTargetMultiHit") ? MostHitsOfOneShot : Math.Max(Read<int>("m_Count"), 1));

        T Read<T>(string column) where T : struct => BlockOf(entry)!.FindColumn<T>(column)?[m_FunctionOffsetList[entry]] ?? default;
    }

    /// <summary>The length of the skill's motion with its changes of speed.</summary>
    public float CalcAnimationLength(int skillIndex, float baseLength)
    {
        return baseLength + Enumerable.Range(0, SkillDataTable.instance.GetTriggerCount(skillIndex))
            .SelectMany(trigger => GetTriggerIndices(skillIndex, trigger) ?? [])
            .Sum(entry => BlockOf(entry) is ChangeAnimationSpeedDataBlock speed ? speed.GetAddTime(m_FunctionOffsetList[entry]) : 0);
    }

    public override void Build(string[] documentPaths)
    {
        new SkillTriggerSource { Functions = this }.ReadFiles(documentPaths);
        foreach (var type in m_FunctionTypeList.Distinct())
        {
            using var stream = new MemoryStream();
            FunctionDataBlockList[(int)type]!.Write(stream);
            m_StoredBlocks[type] = stream.ToArray();
        }
    }

    protected override void WhenLoaded()
    {
        foreach (var (type, stored) in m_StoredBlocks)
        {
            if (!FunctionTriggerDataBlock.Classes.TryGetValue(type, out var blockClass))
                continue;

            var block = FunctionDataBlockList[(int)type] = (FunctionTriggerDataBlock)Read(new MemoryStream(stored), blockClass);
            block.UpdateAudioKeys();
        }
        m_StoredBlocks = [];
    }

    private FunctionTriggerDataBlock? BlockOf(int entry) => FunctionDataBlockList.ElementAtOrDefault((int)m_FunctionTypeList[entry]);
}

/// <summary>The effects of each trigger.</summary>
public sealed class EffectTriggerTable : TriggerListTable<EffectTriggerDataBlock>
{
    public static EffectTriggerTable? Load() => LoadBlock<EffectTriggerTable>();

    /// <summary>Plays those that belong to the event of the motion.</summary>
    public bool Invoke(AnimationEventController_EffectPlayer player, int skillIndex, int triggerIndex)
    {
        if (GetTriggerIndices(skillIndex, triggerIndex) is not { } rows)
            return false;

        for (var i = 0; i < rows.Count; i++)
        {
            player.SetFuntionIndices(skillIndex, triggerIndex, i);
            m_FunctionDataBlock.Invoke(player, rows[i]);
        }
        return true;
    }

    /// <summary>Plays those that pass the filter on a target.</summary>
    public bool Invoke(
        AnimationEventController_EffectPlayer player, int skillIndex, int triggerIndex, LivingObject? target, SceneObject? targetLink,
        EffectFilter? filter)
    {
        if (GetTriggerIndices(skillIndex, triggerIndex) is not { } rows)
            return false;

        foreach (var row in rows)
            m_FunctionDataBlock.Invoke(player, row, target, targetLink, filter);
        return true;
    }

    /// <summary>Plays one of them on a target.</summary>
    public bool Invoke(
        AnimationEventController_EffectPlayer player, int skillIndex, int triggerIndex, int effectIndex, LivingObject? target,
        SceneObject? targetLink, EffectFilter? filter)
    {
        if (GetTriggerIndices(skillIndex, triggerIndex) is not { } rows || (uint)effectIndex >= rows.Count)
            return false;

        m_FunctionDataBlock.Invoke(player, rows[effectIndex], target, targetLink, filter);
        return true;
    }

    /// <summary>Appends each name as often as the effect should be kept ready.</summary>
    public void GetEffectNames(int skillIndex, int triggerIndex, List<string> names) =>
        Iterate(skillIndex, triggerIndex, (block, row) => names.AddRange(
            Enumerable.Repeat(block.GetEffectName(row), block.GetPreloadCount(row))));

    public override void Build(string[] documentPaths) => new SkillTriggerSource { Effects = this }.ReadFiles(documentPaths);
}

/// <summary>The sounds of each trigger.</summary>
public sealed class SoundTriggerTable : TriggerListTable<SoundTriggerDataBlock>
{
    public static SoundTriggerTable? Load()
    {
        var table = LoadBlock<SoundTriggerTable>();
        if (table.Exists())
            table.Initialize();
        return table;
    }

    public void Initialize() => m_FunctionDataBlock.UpdateAudioKeys();

    public bool Invoke(AnimationEventController_SoundPlayer player, int skillIndex, int triggerIndex, ClipEvent animationEvent)
    {
        player.CurrentAnimationEvent = animationEvent;
        if (GetTriggerIndices(skillIndex, triggerIndex) is not { } rows)
            return false;

        foreach (var row in rows)
            m_FunctionDataBlock.Invoke(player, row);
        return true;
    }

    public override void Build(string[] documentPaths) => new SkillTriggerSource { Sounds = this }.ReadFiles(documentPaths);
}
