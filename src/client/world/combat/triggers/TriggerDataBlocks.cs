using System.Numerics;
using System.Reflection;
using Engine;

/// <summary>The parameters of all trigger entries of one kind: each public array is a column, and an entry is an offset into all.</summary>
public abstract class TriggerDataBlock : DataAsset
{
    /// <summary>Null when it has no such column.</summary>
    public T[]? FindColumn<T>(string name) => GetType().GetField(name)?.GetValue(this) as T[];

    /// <summary>The hash of a sound key is only good within one run.</summary>
    public void UpdateAudioKeys()
    {
        foreach (var column in GetType().GetFields())
        {
            foreach (ref var key in (column.GetValue(this) as AudioKey[]).AsSpan())
                key.UpdateHash();
        }
    }
}

/// <summary>The parameters of one function type.</summary>
public abstract class FunctionTriggerDataBlock : TriggerDataBlock
{
    /// <summary>The block class of each function type.</summary>
    public static IReadOnlyDictionary<FunctionTypes, Type> Classes { get; } = typeof(FunctionTriggerDataBlock).Assembly.GetTypes()
        .Where(static type => type.IsDefined(typeof(TriggerFunctionAttribute)))
        .ToDictionary(static type => type.GetCustomAttribute<TriggerFunctionAttribute>()!.FunctionType);

    public abstract void Invoke(AnimationEventController_FunctionPlayer player, int offset);
}

public sealed class EffectTriggerDataBlock : TriggerDataBlock
{
    /// <summary>One blow often hits several targets at once.</summary>
    private const int HitEffectCopies = 4;

    public string[] m_EffectName = [];
    public Vector3[] m_Offset = [], m_Scale = [], m_Rotation = [];
    public float[] m_CreateDelay = [], m_DestroyTime = [];
    public CreateOptions[] m_Option = [];
    public EffectDisplayLevels[] m_DisplayLevel = [];
    public EffectAttachTypes[] m_AttachType = [];
    public EffectRaiseTypes[] m_RaiseType = [];
    public EffectPlayerTypes[] m_PlayerType = [];
    public bool[] m_UseRadius = [];

    public string GetEffectName(int row) => m_EffectName[row];

    public EffectRaiseTypes GetRaiseType(int row) => m_RaiseType[row];

    /// <summary>How many of the effect to keep ready.</summary>
    public int GetPreloadCount(int row) => GetRaiseType(row) == EffectRaiseTypes.AttackProcess ? HitEffectCopies : 1;

    /// <summary>Plays the row at the event of a motion.</summary>
    public void Invoke(AnimationEventController_EffectPlayer player, int row)
    {
        var owner = player.Parent.Actor;
        var ownerType = UtilCode.ConvertToEffectPlayerType(owner);
        if ((m_PlayerType[row] & ownerType) != ownerType && !Configuration.AllowPK)
            return;
        if (m_RaiseType[row] != EffectRaiseTypes.Normal &&
            !(m_RaiseType[row] == EffectRaiseTypes.NormalSyncByOwner && owner.IsPlayerOwnerObject()))
            return;

        player.Play(
            m_EffectName[row], m_Offset[row], m_Scale[row], m_Rotation[row], m_CreateDelay[row], m_DestroyTime[row], m_Option[row],
            m_DisplayLevel[row], m_AttachType[row], m_RaiseType[row], m_PlayerType[row], m_UseRadius[row]);
    }

    /// <summary>Plays the row on a target.</summary>
    public void Invoke(
        AnimationEventController_EffectPlayer player, int row, LivingObject? target, SceneObject? targetLink, EffectFilter? filter)
    {
        if (filter?.Compare(m_RaiseType[row], m_PlayerType[row]) == false)
            return;

        player.PlayTarget(
            m_EffectName[row], m_Offset[row], m_Scale[row], m_Rotation[row], m_CreateDelay[row], m_DestroyTime[row], m_Option[row],
            m_DisplayLevel[row], m_AttachType[row], m_RaiseType[row], m_PlayerType[row], m_UseRadius[row], target, targetLink);
    }

    public void WarmUpPrefab(int row) =>
        EffectManager.instance.GetPrefabFromPoolAsync(
            new EffectCreateParam(m_EffectName[row], null, null, 0, null, EffectDisplayLevels.None), null);

    public void AddPreloadEntry(int row, Queue<string> names)
    {
        for (var left = GetPreloadCount(row); left > 0; left--)
            names.Enqueue(m_EffectName[row]);
    }
}

public sealed class SoundTriggerDataBlock : TriggerDataBlock
{
    public AudioKey[] m_Key = [];
    public float[] m_Delay = [];

    /// <summary>Key and delay come from the motion's event.</summary>
    public bool[] m_UseEventData = [];

    public void Invoke(AnimationEventController_SoundPlayer player, int row) => player.Play(m_Key[row], m_Delay[row], m_UseEventData[row]);

    public void Preload(int row, LOAD_PRIORITY priority) => SoundManager.instance.PreLoadSound(m_Key[row], priority);
}

/// <summary>Chooses among the effects of a trigger.</summary>
public readonly record struct EffectFilter(
    EffectRaiseTypes RaiseType, EffectFilter.Operations RaiseTypeOperation,
    EffectPlayerTypes PlayerType, EffectFilter.Operations PlayerTypeOperation)
{
    public enum Operations
    {
        None = 0,
        Equal = 1,
        NonEqual = 2,
    }

    /// <summary>Those that play on whom an attacker of this kind hits.</summary>
    public static EffectFilter ForHitsOf(EffectPlayerTypes attacker) =>
        new(EffectRaiseTypes.AttackProcess, Operations.Equal, attacker, Operations.Equal);

    public bool Compare(EffectRaiseTypes raiseType, EffectPlayerTypes playerType) =>
        Passes(RaiseTypeOperation, raiseType == RaiseType) && Passes(PlayerTypeOperation, playerType == PlayerType);

    private static bool Passes(Operations test, bool isEqual) => test == Operations.None || isEqual == (test == Operations.Equal);
}
