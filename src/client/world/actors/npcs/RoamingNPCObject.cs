/*
 * Runs a server-driven monster as a walking NPC. WhenCreated reads the speech cooldowns, sets the
 * layer and asks for a name tag, which may arrive at once or later; InitData then fills in the
 * animator and the tag. WhenStarted sets the first speech time, and EachFrame sends a chat line
 * when it has passed. RoamingNPCController picks walking or running by mob type and follows the
 * position that the server gave.
 */
using Brask.UI;
using Engine;
using Keys = ClientConfigData.Keys.RoamingNPC;

/// <summary>Somebody who walks about a field. To the server it is a monster; here it has a name tag, talks, and gets out of the camera's way.</summary>
public sealed class RoamingNPCObject : MonsterObject
{
    /// <summary>
    /// Later than any clock reading, so the time check in EachFrame keeps returning early.
    /// </summary>
    private const float Never = float.MaxValue;
    private const int WeakestPriority = 99;

    private int m_SayCooltimeMin, m_SayCooltimeMax;
    private float m_NextNpcMessageTime = Never;

    public NPCNameTag? NPCNameTagObject { get; private set; }

    public bool ShowNameTag
    {
        get;
        // The value is kept even without a tag; CreateNPCNameTag applies it when the tag arrives.
        set
        {
            field = value;
            if (NPCNameTagObject.Exists())
                NPCNameTagObject.Owner.Active = value;
        }
    }

    public static bool IsMobTypeRoamingNPC(E_MOB_TYPE type) => type is E_MOB_TYPE.NPC_WALK or E_MOB_TYPE.NPC_RUN;

    public bool IsActiveNPC() => Owner.Active;

    public override void InitData(LivingObjectData data, bool updateChangeLevel)
    {
        base.InitData(data, updateChangeLevel);
        SetUpAnimator();

        // A tag that was loaded at once came before the name.
        if (NPCNameTagObject.Exists())
            NPCNameTagObject.SetObject(this);
    }

    /// <param name="alpha">1 is opaque.</param>
    public void ApplyTransparent(float alpha)
    {
        // Scales the adapter's default instead of setting alpha outright: alpha 0.5 on a default
        // of 0.8 aims at 0.4. Values above 1 count as 1.
        if (MonsterEffectAdapter is var adapter && adapter.Exists())
            adapter.crossFadeValue.destinationValue = Math.Min(alpha, 1) * adapter.crossFadeValue.defaultValue;
    }

    public void RestoreTransparent() => ApplyTransparent(1);

    /// <summary>
    /// A zero in either bound turns speech off. Math.Max keeps the upper bound from falling below
    /// the lower, so 30 and 10 become Next(30, 30) and not an invalid range.
    /// </summary>
    public float CalcNextNpcMessageTime() => m_SayCooltimeMin == 0 || m_SayCooltimeMax == 0
        ? Never
        : Clock.UnscaledTime + Chance.Source.Next(m_SayCooltimeMin, Math.Max(m_SayCooltimeMin, m_SayCooltimeMax));

    protected override void WhenCreated()
    {
        base.WhenCreated();
        var config = ClientConfigDataTable.instance;
        (m_SayCooltimeMin, m_SayCooltimeMax) = (config.FindIntValue(Keys.SayCooltimeMin, 0), config.FindIntValue(Keys.SayCooltimeMax, 0));
        ResetLayerToNPC(Owner);
        // Must come before CreateNPCNameTag, whose callback reads ShowNameTag and may run at once.
        // Without a manager the tag is shown as long as the NPC is active.
        ShowNameTag = IsActiveNPC() && (!NPCManager.instance.Exists() || NPCManager.instance.ShowNPCNameTag);
        CreateNPCNameTag();
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        DisableAvoidance();
        m_NextNpcMessageTime = CalcNextNpcMessageTime();
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (m_NextNpcMessageTime >= Clock.UnscaledTime)
            return;

        // The next time is set before the checks, so a hidden tag or a missing line uses up this
        // turn instead of being retried on the next frame.
        m_NextNpcMessageTime = CalcNextNpcMessageTime();
        if (NPCNameTagObject.Exists() && NPCNameTagObject.IsVisible && NpcMessageDataTable.instance.GetMessage(this) is { Length: > 0 } line)
            ChatManager.instance.Recv_SC_CharMessage_RoamingNPC(NounSubstitutionUtil.instance.Do(line).text, Name, m_fieldMobIDInServer, Realm);
    }

    private static void ResetLayerToNPC(SceneObject node)
    {
        node.Layer = Layers.IndexOf("NPC");
        foreach (var child in node.Children)
            ResetLayerToNPC(child);
    }

    private void CreateNPCNameTag() => NPCNameTag.LoadFor(this, tag =>
    {
        NPCNameTagObject = tag;
        tag.SetObject(this);
        tag.Owner.Active = ShowNameTag;
    });

    private void DisableAvoidance()
    {
        if (Owner.Get<NavigationAgent>() is var agent && agent.Exists())
            (agent.Avoids, agent.Priority) = (false, WeakestPriority);
    }

    private void SetUpAnimator()
    {
        // Stops when there is no animation name, model or animator, or when the machine of that
        // name is already in place, so repeated InitData calls do not swap it again.
        if (MonsterData.Record.Animation is not { Length: > 0 } name || Owner.FindPath(ControllerCollection.ModelPath) is var model && !model.Exists() ||
            model.Get<Animator>() is var animator && !animator.Exists() || animator.Machine.Exists() && animator.Machine.Name == name)
        {
            return;
        }

        // If the load fails, the animator keeps the machine it has.
        if (GameResourceManager.instance.Load<StateMachine>("NPC/Controller/" + name) is var machine && machine.Exists())
            animator.Machine = machine;
    }
}

/// <summary>Walks or runs where the server says, whatever locks there are.</summary>
[NamedController]
public sealed class RoamingNPCController : MonsterController
{
    public AIStateTypes GetRoamingMoveAIState() => m_Owner is RoamingNPCObject { MobType: E_MOB_TYPE.NPC_WALK } ? AIStateTypes.Walk : AIStateTypes.Move;

    protected override void UpdateIdle()
    {
        // Navigation is stopped first, so that an old path does not go on while idle; SetOut may
        // then begin a new one.
        APINav.StopNavigation();
        if (HasWayToGo)
            SetOut(GetRoamingMoveAIState());
    }

    protected override void UpdateMove()
    {
        if (!HasWayToGo)
        {
            StopAtGoal();
            return;
        }

        // The forced read of the position relies on the HasWayToGo check above.
        WalkTo(MoveToPosFromServer!.Value);
        InterpolateSpeed();
    }
}
