/*
 * Turns a request for an effect into a playing instance, reused from the pool or cloned from a
 * template. CreateEffectAsync filters by display level and adds the finishing listeners;
 * GetInstanceAsyncFromPool then takes an idle instance at once or lets InstantiateObjectAsync wait
 * for the template. Results reach the listeners through param.Complete, with null when nothing was
 * made. InitPool has to run before effects are requested, because without m_Pool nothing is
 * created. EachFrame drives delays and fading, while KeepHouse takes back expired effects.
 */
using System.Numerics;
using Engine;
using EffectListener = XAction<string, Effect?, EffectCreateParam>.Func;

/// <summary>
/// Makes, reuses and ends the effects of the world. An effect whose template is loaded exists when the call that asks
/// for it returns; otherwise it comes some frames later, or not at all. Listeners are told either way.
/// </summary>
public sealed partial class EffectManager : SingletonBehaviour<EffectManager>
{
    /// <summary>An effect that comes later than this would no longer match what it was meant to show.</summary>
    private const float LongestLoadSeconds = 0.5f;

    private readonly Dictionary<int, uint[]> m_colorArrayPool = [];
    private readonly Dictionary<int, Vector2[]> m_vector2ArrayPool = [];

    // Bound once: a method group would make a new delegate for every effect.
    private readonly EffectListener GetInstanceAsyncFromPoolCompletedFunction;
    /// <summary>
    /// The two names differ by one letter. This one pools and starts a fresh clone; the one above
    /// raises OnCreateEffect for new and reused effects alike.
    /// </summary>
    private readonly EffectListener GetInstanceAsyncFromPoolCompleteFunction;
    private readonly EffectListener PreloadPrefabCompletedFunction;

    /// <summary>
    /// The delegates are bound here because a field initializer cannot refer to instance methods.
    /// </summary>
    public EffectManager()
    {
        GetInstanceAsyncFromPoolCompletedFunction = GetInstanceAsyncFromPoolCompleted;
        GetInstanceAsyncFromPoolCompleteFunction = GetInstanceAsyncFromPoolComplete;
        PreloadPrefabCompletedFunction = PreloadPrefabCompleted;
    }

    public static ObjectPool<XAction<string, Effect?, EffectCreateParam>> OnCompleteEventPool { get; } = new(null, static list => list.Clear());

    /// <summary>Runs delayed creations and removals; others may use it too.</summary>
    public SimpleCoroutine SimpleCoroutine { get; } = new();

    /// <summary>Raised for every effect that is handed out, new or reused.</summary>
    public XAction<Effect> OnCreateEffect { get; } = new();

    /// <summary>
    /// This drops every subscriber, so whoever still wants the event must subscribe again
    /// afterwards.
    /// </summary>
    public void InitEventDelegate() => OnCreateEffect.Clear();

    /// <returns>The handle, if <see cref="CreateOptions.CreateRequest"/> asks for one.</returns>
    public EffectObjectRequest? CreateEffectAsync(EffectCreateParam param)
    {
        // A hidden effect completes with null at once, and no handle is returned even if
        // CreateRequest is set.
        if (!param.Has(CreateOptions.IgnoreConfig) && !IsShown(param))
        {
            param.Complete(null);
            return null;
        }

        // These two listeners serve reused instances as well as clones. The step that only a clone
        // needs is added in InstantiateObjectAsync.
        param.SetOnComplete(CreateEffectAsyncCompleted, LOAD_PRIORITY.EFFECT);
        param.SetOnComplete(GetInstanceAsyncFromPoolCompletedFunction, LOAD_PRIORITY.EFFECT);
        return GetInstanceAsyncFromPool(param);
    }

    public EffectObjectRequest? CreateEffectAsync(
        string effectName,
        LivingObject? owner,
        SceneObject? helper,
        CreateOptions options = CreateOptions.None,
        EffectListener? onComplete = null,
        LOAD_PRIORITY priority = LOAD_PRIORITY.EFFECT) =>
        CreateEffectAsync(new EffectCreateParam(effectName, owner, helper).SetOption(options).SetOnComplete(onComplete, priority));

    public EffectObjectRequest? CreateEffectAsync(
        int effectIndex,
        LivingObject? owner,
        SceneObject? helper,
        CreateOptions options = CreateOptions.None,
        EffectListener? onComplete = null,
        LOAD_PRIORITY priority = LOAD_PRIORITY.EFFECT)
    {
        if (EffectDataTable.instance.GetByIndex(effectIndex) is { } row)
            return CreateEffectAsync(row.Name, owner, helper, options, onComplete, priority);

        // An index of zero or less passes quietly as no effect; only a positive index without a
        // row is reported. The listener is called in both cases, with an empty name and no effect.
        if (effectIndex > 0)
            MissingContent.Warn($"effect {effectIndex}");
        onComplete?.Invoke("", null, new EffectCreateParam("", owner, helper));
        return null;
    }

    /// <summary>A copy that is neither pooled nor taken back.</summary>
    public Effect? InstantiateObject(string effectName, Vector3 position, Quaternion rotation) =>
        GetPrefabFromPool(effectName) is var template && template.Exists() ? Clone(template, position, rotation) : null;

    public void CreateEffectDamage(float damage, LivingObject? attacker, LivingObject target, SceneObject? targetLink, UI_Damage.EffectType kind)
    {
        if (target.Controllers.BController.AIState == AIStateTypes.ControllableObjectBoarding)
            return;

        var numbers = GameAppPrePlay.IsPrePlay ? GameAppPrePlay.instance.UIDamageManager : UIManager.instance.Get<UI_DamageManager>();
        // The cast cuts off the fraction, so damage of 12.9 is passed on as 12.
        if (numbers.Exists())
            numbers.ShowDamage((long)damage, attacker, target, targetLink, kind);
    }

    /// <summary>Packed colours; all who ask for a length share one array.</summary>
    public uint[] GetColorArray(int length) => SharedArray(m_colorArrayPool, length);

    /// <summary>All who ask for a length share one array.</summary>
    public Vector2[] GetVector2Array(int length) => SharedArray(m_vector2ArrayPool, length);

    /// <summary>
    /// Expiry is checked only by KeepHouse, so an effect that plays once can outlast its time by
    /// about one interval.
    /// </summary>
    protected override void WhenStarted() => Every(1, HousekeepingSeconds, KeepHouse);

    protected override void EachFrame()
    {
        SimpleCoroutine.Update();
        RemoveFaded();
    }

    private EffectObjectRequest? GetInstanceAsyncFromPool(EffectCreateParam param)
    {
        // A request that was stopped while its delay ran can arrive here already deleted. Its
        // listeners are released instead of completed.
        if (param.IsDeleted)
        {
            param.ReleaseListeners();
            return param.RequestInfo;
        }
        if (m_Pool is null)
        {
            param.Complete(null);
            return null;
        }

        // A handle that CreateEffect attached earlier is kept, so the one in the caller's list is
        // the one that gets filled.
        if (param.Has(CreateOptions.CreateRequest))
            param.RequestInfo ??= new(param.EffectName);
        if (FindIdle(param.EffectName) is not { } element)
            return InstantiateObjectAsync(param);

        var effect = element.EffectInstance;
        // An idle instance hangs below this manager. It is detached before it is placed, and stays
        // without a parent unless Link attaches it to the helper.
        effect.Owner.SetParent(null);
        (effect.Owner.Position, effect.Owner.Rotation) = PoseOf(param);
        // The handle is filled before Complete, so listeners already find the effect in it.
        HandOver(effect, param.RequestInfo);
        Use(element, param);
        param.Complete(effect);
        return param.Has(CreateOptions.CreateRequest) ? param.RequestInfo : null;
    }

    private EffectObjectRequest? InstantiateObjectAsync(EffectCreateParam param)
    {
        // Added only on this path: a reused instance is in the pool already and has been started
        // by Use, so this listener would pool and start it twice.
        param.SetOnComplete(GetInstanceAsyncFromPoolCompleteFunction, LOAD_PRIORITY.EFFECT);
        // The time is noted before the template is asked for, because a cached one answers within
        // the next call.
        param.SetLoadTimestamp();
        GetPrefabFromPoolAsync(param, InstantiateObjectAsyncCompleted);
        return param.RequestInfo;
    }

    private static void InstantiateObjectAsyncCompleted(string effectName, Effect? template, EffectCreateParam param)
    {
        // A load of 0.7 seconds drops the effect unless EnsureCreation is set; one of exactly 0.5
        // still passes.
        var isInTime = param.Has(CreateOptions.EnsureCreation) || Clock.Time - param.LoadStartTime <= LongestLoadSeconds;
        // This is true only for a helper that was given and has since been destroyed. A request
        // made without any helper goes on, and PoseOf uses its offset as the position.
        var hasLostItsNode = !ReferenceEquals(param.Helper, null) && !param.Helper.Exists();
        if (!template.Exists() || param.IsDeleted || !isInTime || hasLostItsNode)
        {
            param.Complete(null);
            return;
        }

        var (position, rotation) = PoseOf(param);
        var effect = Clone(template, position, rotation);
        HandOver(effect, param.RequestInfo);
        param.Complete(effect);
    }

    private void GetInstanceAsyncFromPoolComplete(string effectName, Effect? effect, EffectCreateParam param)
    {
        if (!effect.Exists() || m_Pool is null)
            return;

        var element = new InstancePoolElements(effect) { LastAccessTime = Clock.Time };
        m_Pool.AddIfNotContained(effectName).Add(element);
        Use(element, param);
    }

    private void GetInstanceAsyncFromPoolCompleted(string effectName, Effect? effect, EffectCreateParam param)
    {
        // Failed requests come through here too, but subscribers hear only of effects that exist.
        if (effect.Exists())
            OnCreateEffect.DoEach(effect);
    }

    private static void CreateEffectAsyncCompleted(string effectName, Effect? effect, EffectCreateParam param)
    {
        if (!effect.Exists())
            return;

        // The scale is set at each hand-over, since a pooled instance still has the one from its
        // last use.
        effect.Owner.LocalScale = param.Scale;
        // PoseOf has already placed the effect in the world, so that place is kept while the
        // parent changes.
        if (param.Has(CreateOptions.Link) && param.Helper.Exists())
            effect.Owner.SetParent(param.Helper, keepWorldPlace: true);
    }

    private static void HandOver(Effect effect, EffectObjectRequest? request)
    {
        // Effect and handle point at each other, and StillHolds compares the two. An old handle
        // therefore cannot stop an instance that now plays for another request; a null request
        // also clears the former holder.
        effect.HeldBy = request;
        if (request is not null)
            (request.Obj, request.LoadComplete) = (effect, true);
    }

    /// <summary>
    /// The offset is turned with the helper and then added: for a helper at (10, 0, 0) turned 90
    /// degrees about y, the offset (0, 0, 1) becomes (1, 0, 0) and the effect stands at (11, 0, 0).
    /// The effect's own rotation applies within the helper's. The helper's scale is not used.
    /// </summary>
    private static (Vector3 Position, Quaternion Rotation) PoseOf(in EffectCreateParam param) => param.Helper.Exists()
        ? (param.Helper.Position + Vector3.Transform(param.Offset, param.Helper.Rotation), param.Helper.Rotation * param.Rotation)
        : (param.Offset, param.Rotation);

    private static Effect Clone(Effect template, Vector3 position, Quaternion rotation)
    {
        var clone = template.Owner.Copy();
        (clone.Name, clone.Position, clone.Rotation) = (template.Name, position, rotation);
        return clone.Get<Effect>()!;
    }

    /// <summary>
    /// The array is made at the first request for its length and not emptied afterwards, so a
    /// caller finds what the last one wrote and must fill it before use.
    /// </summary>
    private static T[] SharedArray<T>(Dictionary<int, T[]> arrays, int length) =>
        arrays.TryGetValue(length, out var array) ? array : arrays[length] = new T[length];
}
