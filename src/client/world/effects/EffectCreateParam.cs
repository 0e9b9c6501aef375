using System.Numerics;
using Engine;
using EffectListener = XAction<string, Effect?, EffectCreateParam>.Func;

/// <summary>The handle with which a caller ends the effect that he asked for, also before it exists.</summary>
public sealed class EffectObjectRequest(string path) : ResourceRequest<Effect>(path)
{
    /// <summary>Its effect has come, or never will: only the caller still refers to it.</summary>
    internal bool IsSettled { get; set; }

    internal void Reset(string effectName) => (Path, Obj, State, LoadComplete, IsSettled) = (effectName, null, States.Create, false, false);
}

/// <summary>
/// One request for an effect. Copies share the listeners and the handle. Each setter changes this record and returns a
/// copy, so a chain of them is used by its result.
/// </summary>
public struct EffectCreateParam(
    string effectName,
    LivingObject? owner,
    SceneObject? helper,
    float destroyTime = 0,
    EffectObjectRequest? requestInfo = null,
    EffectDisplayLevels effectDisplayLevel = EffectDisplayLevels.None)
{
    public string EffectName = effectName;
    public LivingObject? Owner = owner;

    /// <summary>The node at which it is placed; without one, offset and rotation count in the world.</summary>
    public SceneObject? Helper = helper;
    public Vector3 Offset;
    public Quaternion Rotation = Quaternion.Identity;
    public Vector3 Scale = Vector3.One;

    /// <summary>0 takes the effect's own length.</summary>
    public float DestroyTime = destroyTime;
    public CreateOptions Option;
    public XAction<string, Effect?, EffectCreateParam>? OnComplete;
    public LOAD_PRIORITY Priority = LOAD_PRIORITY.EFFECT;
    public EffectObjectRequest? RequestInfo = requestInfo;
    public EffectDisplayLevels EffectDisplayLevel = effectDisplayLevel;

    /// <summary>For the listeners.</summary>
    public float Data;
    public float LoadStartTime;
    public bool ActiveInPool;

    internal readonly bool IsDeleted => RequestInfo is { State: EffectObjectRequest.States.Delete };

    public EffectCreateParam SetOffset(Vector3 offset) => SetOffset(offset, Rotation, Scale);

    public EffectCreateParam SetOffset(Vector3 offset, Quaternion rotation) => SetOffset(offset, rotation, Scale);

    public EffectCreateParam SetOffset(Vector3 offset, Quaternion rotation, Vector3 scale)
    {
        (Offset, Rotation, Scale) = (offset, rotation, scale);
        return this;
    }

    public EffectCreateParam SetOption(CreateOptions option)
    {
        Option = option;
        return this;
    }

    /// <summary>Listeners are called newest first, with the effect or with none. The most urgent priority given wins.</summary>
    public EffectCreateParam SetOnComplete(EffectListener? listener, LOAD_PRIORITY priority)
    {
        OnComplete ??= EffectManager.OnCompleteEventPool.Get();
        if (listener is not null)
            OnComplete.Add(listener);
        if (priority < Priority)
            Priority = priority;
        return this;
    }

    public EffectCreateParam SetData(float data)
    {
        Data = data;
        return this;
    }

    /// <summary>Has no effect.</summary>
    public readonly EffectCreateParam SetActiveInPool(bool dontInactive) => this;

    public void SetLoadTimestamp() => LoadStartTime = Clock.Time;

    public void Complete(Effect? effect)
    {
        OnComplete?.DoBackward(EffectName, effect, this);
        ReleaseListeners();
        RequestInfo?.IsSettled = true;
    }

    internal readonly bool Has(CreateOptions option) => (Option & option) != 0;

    internal void ReleaseListeners()
    {
        if (OnComplete is not null)
            EffectManager.OnCompleteEventPool.Release(OnComplete);
        OnComplete = null;
    }
}
