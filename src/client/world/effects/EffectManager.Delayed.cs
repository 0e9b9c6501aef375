/*
 * Starts effects that may have to wait before they are made. CreateEffectWithDelay takes a single
 * effect and CreateEffect the entries of an expression; both fill an EffectCreateParam and pass it
 * to StartDelayed, which goes on at once or runs a coroutine that counts the delay down. Both ways
 * lead to CreateForOwner, whose listener registers the result with the owner's EffectController.
 * StopAllCreateEffectWithDelay cancels by listing the owner, and waiting coroutines look at that
 * list before each further wait.
 */
using System.Numerics;
using Engine;

public sealed partial class EffectManager
{
    private const float NextFrame = 0;

    /// <summary>Owners whose delayed effects are being cancelled.</summary>
    private readonly List<LivingObject> _StopAllCreateEffectWithDelayLivingObjectList = [];

    /// <summary>Makes an effect after a delay and registers it with its owner's <see cref="EffectController"/>.</summary>
    /// <param name="rotation">Euler angles in degrees.</param>
    public void CreateEffectWithDelay(
        string? effectName,
        LivingObject? owner,
        SceneObject? helper,
        Vector3 offset,
        Vector3 scale,
        Vector3 rotation,
        float delay,
        float destroyTime,
        CreateOptions options,
        EffectDisplayLevels level,
        LOAD_PRIORITY priority)
    {
        // A missing name or helper ends the call silently. A missing owner gets as far as
        // StartDelayed, which logs it.
        if (string.IsNullOrEmpty(effectName) || !helper.Exists())
            return;

        var param = new EffectCreateParam(effectName, owner, helper, destroyTime, null, level);
        StartDelayed(param.SetOffset(offset, Angles.ToRotation(rotation), scale).SetOption(options), delay, priority);
    }

    /// <summary>Shows all effects of an expression at their attach points on the target.</summary>
    /// <param name="requests">Gets a handle for each of them.</param>
    public void CreateEffect(
        EffectExpressionData expression,
        LivingObject owner,
        LivingObject target,
        SceneObject? targetHelper,
        LOAD_PRIORITY priority,
        bool ensureCreation = false,
        List<EffectObjectRequest>? requests = null,
        bool persistent = false)
    {
        // These options hold for the whole expression, and each entry adds its own below. Passing
        // a list is what asks for handles.
        var options = (requests is null ? 0 : CreateOptions.CreateRequest)
            | (ensureCreation ? CreateOptions.EnsureCreation : 0)
            | (persistent ? CreateOptions.Persistent : 0);
        foreach (var entry in expression.EffectAttachDatas)
        {
            var helper = PointOf(target, entry.AttachType, targetHelper);
            // A skipped entry adds no handle, so the list can be shorter than the expression and
            // its indexes need not match the entries.
            if (!helper.Exists())
                continue;

            var param = new EffectCreateParam(entry.EffectAssetName, owner, helper, entry.DestroyTime);
            // The handle is attached before any delay starts, so the caller already holds it while
            // the effect waits. Without a list the argument is not evaluated, and no handle is
            // taken from the idle ones.
            requests?.Add(param.RequestInfo = RentRequest(entry.EffectAssetName));
            // With UseRadius the offset depends on the actor's size: for UserHit and an owner
            // radius of 0.8, 0.4 is passed as the third component.
            var offset = entry.UseRadius ? entry.Offset.AddOffset(0, 0, RadiusOffset(entry.AttachType, owner, target)) : entry.Offset;
            param.SetOffset(offset, Angles.ToRotation(entry.Rotation), entry.Scale);
            param.SetOption(options
                | (entry.LinkAnimationSpeed ? CreateOptions.LinkAnimation : 0)
                | (entry.LinkType == EffectLinkTypes.Link ? CreateOptions.Link : 0));
            StartDelayed(param, entry.CreateDelay, priority);
        }
    }

    /// <summary>The node at which an effect is placed; none while the target's model loads.</summary>
    public static SceneObject? PointOf(LivingObject target, EffectAttachTypes type, SceneObject? targetHelper)
    {
        var point = target.GetEffectHelper(type, target, targetHelper, false);

        // Wings may be hidden, and a transformation over.
        var isLoading = !target.BaseObject.Exists() || target is BotObject && !target.m_effectHelperGroup.Exists();
        // The warning is meant for missing content, so it is held back while the model loads and
        // for the range from Wing001 to Trans010, both ends included. The result is null in those
        // cases too.
        if (!point.Exists() && !isLoading && type is not (>= EffectAttachTypes.Wing001 and <= EffectAttachTypes.Trans010))
            MissingContent.Warn($"attach point {type} on {target.Owner.Name}");
        return point;
    }

    /// <summary>Half the collider radius of the actor whom an attach point belongs to.</summary>
    public static float RadiusOffset(EffectAttachTypes type, LivingObject owner, LivingObject target) => type switch
    {
        EffectAttachTypes.User or EffectAttachTypes.UserHit => owner.Controllers.BController.m_colliderRadius * 0.5f,
        EffectAttachTypes.Target or EffectAttachTypes.TargetHit => target.Controllers.BController.m_colliderRadius * 0.5f,
        _ => 0,
    };

    /// <summary>Cancels the effects of an actor whose delay is running, and those that start to wait within two frames.</summary>
    public void StopAllCreateEffectWithDelay(LivingObject owner)
    {
        // An owner that is already listed gets no second coroutine, so a repeated call does not
        // lengthen the two frames.
        if (_StopAllCreateEffectWithDelayLivingObjectList.Contains(owner))
            return;

        _StopAllCreateEffectWithDelayLivingObjectList.Add(owner);
        SimpleCoroutine.StartCoroutine(CoEndCancelling(owner));
    }

    /// <summary>Drops all delayed creations. What is fading out goes at once, or it would begin anew whenever its actor is shown.</summary>
    public void StopAllDelayCreations()
    {
        StopRoutines();
        SimpleCoroutine.StopAllCoroutine();
        foreach (var effect in m_fading)
            RemoveUsing(effect.Request, effect.Owner);
        m_fading.Clear();
        // CoEndCancelling runs on the scheduler that was just stopped and can no longer remove its
        // owner. An entry left here would go on cancelling that owner's later delayed effects.
        _StopAllCreateEffectWithDelayLivingObjectList.Clear();
    }

    private IEnumerator<float> CoEndCancelling(LivingObject owner)
    {
        // Waiting coroutines see the entry only when they next resume, so it must outlast the
        // frame in which it was added.
        yield return NextFrame;
        yield return NextFrame;
        _StopAllCreateEffectWithDelayLivingObjectList.Remove(owner);
    }

    private void StartDelayed(in EffectCreateParam param, float delay, LOAD_PRIORITY priority)
    {
        if (!IsComplete(param, ""))
            return;

        // With a delay of zero or less the effect is requested within this call, without a
        // coroutine.
        if (delay > 0)
            SimpleCoroutine.StartCoroutine(CoCreateEffectWithDelay(param, delay, priority));
        else
            CreateForOwner(param, priority);
    }

    /// <summary>
    /// The parameter is passed by value because an iterator cannot take one by in.
    /// </summary>
    private IEnumerator<float> CoCreateEffectWithDelay(EffectCreateParam param, float delay, LOAD_PRIORITY priority)
    {
        var owner = param.Owner;
        // The loop also ends when the owner is gone; the second check below then logs that and
        // nothing is made.
        while (delay > 0 && owner.Exists())
        {
            if (_StopAllCreateEffectWithDelayLivingObjectList.Contains(owner))
                yield break;

            yield return NextFrame;
            // The owner is tested again because it may have vanished during the wait. With
            // LinkAnimation the delay runs at the owner's animation speed: at speed 2 a delay of 1
            // is over after about 0.5 seconds, and at speed 0 it stands still.
            var isSpeedLinked = param.Has(CreateOptions.LinkAnimation) && owner.Exists();
            delay -= Clock.Delta * (isSpeedLinked ? owner!.Controllers.AnimationController.Speed : 1);
        }
        // Owner and helper may have been destroyed during the delay, so the check made in
        // StartDelayed is repeated.
        if (IsComplete(param, "Second Check > "))
            CreateForOwner(param, priority);
    }

    /// <summary>
    /// The returned handle can be dropped, because CreateEffect has already put it in the caller's
    /// list where one was wanted.
    /// </summary>
    private void CreateForOwner(EffectCreateParam param, LOAD_PRIORITY priority) =>
        CreateEffectAsync(param.SetOnComplete(CoCreateEffectWithDelayCompleted, priority));

    /// <summary>
    /// This also runs when nothing was made, so AddIfMine can receive a null effect. An owner that
    /// vanished while the template loaded is skipped.
    /// </summary>
    private static void CoCreateEffectWithDelayCompleted(string effectName, Effect? effect, EffectCreateParam param)
    {
        if (param.Owner.Exists())
            param.Owner.Controllers.EffectController.AddIfMine(effect, param.Owner, effectName, param.Option);
    }

    /// <summary>
    /// Name, owner and helper are tested in this order, and only the first that is missing is
    /// logged.
    /// </summary>
    private static bool IsComplete(in EffectCreateParam param, string stage)
    {
        var missing = string.IsNullOrEmpty(param.EffectName) ? "string.IsNullOrEmpty(effectName)"
            : !param.Owner.Exists() ? "owner == null"
            : !param.Helper.Exists() ? "helper == null"
            : null;
        if (missing is not null)
            CrashReporter.instance.Log($"[CoCreateEffectWithDelay] {stage}{missing}");
        return missing is null;
    }
}
