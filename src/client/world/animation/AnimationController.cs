using Engine;

/// <summary>Turns the animation state that the game asks for into the parameters that the actor's state machine expects.</summary>
public sealed partial class AnimationController(ControllerCollection parent)
{
    /// <summary>Each has the name of a trigger parameter.</summary>
    public enum AnimationTriggerTypes
    {
        MoveTrigger = 0,
        DashTrigger = 1,
        StandIdleTrigger = 2,
        ToSprintTrigger = 3,
        FuryTrigger = 4,
        SprintIdleTrigger = 5,
    }

    /// <summary>A hit stop slows a motion to this; it never stands quite still.</summary>
    private const float SlowestSpeed = 0.001f;

    /// <summary>Seconds that lie beyond the end of every clip.</summary>
    private const float PastTheEnd = 999;

    private static readonly string[] StateNames = Enum.GetNames<AnimState>();
    private static readonly int[] StateHashes = [.. StateNames.Select(static name => NameHash.Of(name))];
    private static readonly int[] TriggerHashes = [.. Enum.GetNames<AnimationTriggerTypes>().Select(static name => NameHash.Of(name))];

    private float m_baseSpeed = 1, m_modifySpeed;
    private int m_CurrentStateHash = -1;

    /// <summary>A state machine is bound. Until then almost nothing here has an effect.</summary>
    public bool m_InitController => Animator.Exists();

    public Animator? Animator { get; private set; }

    /// <summary>The one that was bound before a change of the model.</summary>
    public Animator? PrevAnimator { get; private set; }

    /// <summary>As it was requested last.</summary>
    public AnimState AnimState { get; private set; }

    /// <summary>The state machine entered a state; with the hashes of the old one and the new one.</summary>
    public XAction<int, int> OnStateChanged { get; } = new();

    public float Speed => Animator.Exists() ? Animator.Speed : 1;

    private LivingObject Actor => parent.Owner;

    public static int GetAnimStateHash(AnimState state) => StateHashes[(int)state];

    public static string GetAnimStateName(AnimState state) => StateNames[(int)state];

    public static int GetHashCodeByAnimState(AnimState state) => (uint)state < StateHashes.Length ? GetAnimStateHash(state) : 0;

    public static AnimState GetAnimStateByHashCode(int hash) => (AnimState)Math.Max(0, StateHashes.AsSpan().IndexOf(hash));

    /// <summary>Seconds into the current state.</summary>
    public static float GetAnimationPlayCurrentTime(Animator? animator) =>
        animator.Exists() && animator.State() is var state ? (float)state.Time * state.Length : 0;

    public void InitController(bool forceInit)
    {
        if (forceInit || !m_InitController)
            InitAnimator(Actor.Owner.FindPath(ControllerCollection.ModelPath));
    }

    /// <summary>Binds the state machine of a model; false without one.</summary>
    public bool InitAnimator(SceneObject? model)
    {
        if (!model.Exists() || model.Get<Animator>() is var animator && !animator.Exists())
            return false;

        if (Animator.Exists())
            Animator.OnState.Remove(OnStateEnter);
        (PrevAnimator, Animator) = (Animator, animator);
        animator.OnState.Add(OnStateEnter);
        if (animator.IsReady)
            m_CurrentStateHash = animator.State().Hash;

        // The model may have been left in the middle of a hit stop, whose end only the next one heard of.
        UpdateSpeed();
        return true;
    }

    /// <summary>Binds the model of the awakening transformation.</summary>
    public void ChangeAwakenController()
    {
        var body = Actor.Appearance.CharacterData.PartGameObjectInfo?.AwakenTransformBaseObject;
        InitAnimator(body.Exists() ? body.FindPath(ControllerCollection.ModelPath) : null);
        if (parent.AwakenTransformWeaponAnimationController is var weapon && weapon.Exists())
            weapon.Init(parent);
    }

    /// <summary>After a change of the model: goes on with the motion where the old one was.</summary>
    public void SyncPrevAnim()
    {
        SetAnimState(AnimState);
        if (!Animator.Exists())
            return;

        var time = GetAnimationPlayCurrentTime(PrevAnimator);
        if (time <= 0 && AnimState is AnimState.Evade or AnimState.KnockBack or AnimState.KnockDown or AnimState.Die)
            time = PastTheEnd;
        Animator.PlayAt(GetAnimStateHash(AnimState), 0, time);

        // A trigger that is still up would start the same motion once more.
        if (!HasFlagOfCurrentState)
            Write(RequestFor(AnimState).Flag, 0);
    }

    public void SetAnimState(AnimState state)
    {
        if (!Animator.Exists() || !Actor.Owner.Active)
            return;

        ClearAllAnimFlag();
        AnimState = state;
        if (state == AnimState.AwakenTransform && Actor.Appearance.CharacterData.PartGameObjectInfo?.IsChangedModelAwakenObject() == true)
            Animator.PlayAt(AnimatorHash.AwakenTransform, 0, GetAnimationPlayCurrentTime(PrevAnimator));
        else
            Raise(RequestFor(state));

        if (parent.WingAnimationController is var wings && wings.Exists())
            wings.SetWingAnimState(state);
        if (parent.AwakenTransformWeaponAnimationController is var weapon && weapon.Exists())
            weapon.SetAwakenTransformWeaponAnimState(state);
    }

    /// <summary>Jumps to a state without a transition.</summary>
    public void ForcePlay(AnimState state)
    {
        if (!Animator.Exists())
            return;

        ClearAllAnimFlag();
        AnimState = state;
        Animator.Play(GetAnimStateHash(state));
    }

    /// <summary>The state that the machine entered last has this hash.</summary>
    public bool CheckCurrentAnim(int stateHash) => m_InitController && stateHash == m_CurrentStateHash;

    public float GetCurrentClipLength() => Animator.Exists() && Animator.Owner.IsLive ? Animator.State().Length : 0;

    public float GetAnimationClipLength(string clipName) => Animator.Exists() && Animator.FindMotion(clipName) is var clip && clip.Exists() ? clip.Length : 0;

    /// <summary>For machines that blend from walking to running, which is for the actor's full speed.</summary>
    public void SetMoveAnimationBlendRatioWithCurrentSpeed(float currentSpeed)
    {
        if (!Animator.Exists() || !Animator.Has(AnimatorHash.MoveAniBlendRatio))
            return;

        var full = Actor.LivingData.MovingSpeed;
        Write(AnimatorHash.MoveAniBlendRatio, full == currentSpeed ? 1 : full == 0 ? 0 : Math.Clamp(currentSpeed / full, 0, 1));
    }

    public void SetBaseSpeed(float speed)
    {
        m_baseSpeed = speed;
        UpdateSpeed();
    }

    /// <summary>Added to the base speed for a time.</summary>
    public void SetModifySpeed(float speed)
    {
        m_modifySpeed = speed;
        UpdateSpeed();
    }

    /// <summary>The actor's effects, and the player's camera, keep pace with the motion.</summary>
    public void UpdateSpeed()
    {
        if (!Animator.Exists())
            return;

        Animator.Speed = Math.Max(m_baseSpeed + m_modifySpeed, SlowestSpeed);
        parent.EffectController?.ChangeAllSpeed(Animator.Speed);
        if (Actor is CharacterObject && Actor.IsPlayer() && CameraController.instance is var camera && camera.Exists())
            camera.SetTransformerSpeed(Animator.Speed);
    }

    /// <summary>Only the first layer decides what the actor is doing.</summary>
    private void OnStateEnter(StateChange change)
    {
        if (change.Layer != 0)
            return;

        var previous = m_CurrentStateHash;
        m_CurrentStateHash = change.State.Hash;
        OnStateChanged.Do(previous, m_CurrentStateHash);
    }
}
