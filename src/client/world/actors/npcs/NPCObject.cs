/*
 * Holds one NPC's data, his links to the model, and his name tag, effect and spoken lines.
 * InitData comes first; the model and the tag then arrive in either order, and whichever is later
 * puts the tag in its place. The trigger callbacks enter him in the manager's list of NPCs in
 * reach and take him out again. Each frame he checks whether his next line is due.
 */
using Engine;

/// <summary>A person who stands at a fixed place, talks, and gives and takes quests. The server knows nothing of him.</summary>
public sealed partial class NPCObject : LivingObject, ITriggerListener
{
    /// <summary>
    /// Later than any clock value, so an NPC with this time stays silent.
    /// </summary>
    private const float Never = float.MaxValue;

    [Optional] public NPCData m_npcData = new();
    [Optional] public MapObjectData? m_mapObjectData;

    /// <summary>The scene id × 10000 plus the map object id; 0 on a screen.</summary>
    [Optional] public uint m_fieldIDInServer;

    /// <summary>Set by the area that he stands in.</summary>
    [Optional] public int m_areaID = -1;

    private float m_NextNpcMessageTime = Never;
    private float m_ColliderHeight;
    private Effect? m_NpcEffect;
    private Body? m_ShellRigidbody;

    public NPCNameTag? NPCNameTagObject { get; set; }

    public override UserTypes UserType => UserTypes.NonUser;
    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.NPC;
    public override E_REALM Realm => (E_REALM)m_npcData.Realm;
    public override long GuildNumber => 0;
    public override float ColliderHeight => m_ColliderHeight;
    public override string Name => m_npcData.NPCName;

    public bool ShowNameTag
    {
        get;
        // The value is kept even without a tag, and OnNameTagLoaded applies it when the tag
        // arrives.
        set
        {
            field = value;
            if (NPCNameTagObject.Exists())
                NPCNameTagObject.Owner.Active = value;
        }
    } = true;

    public bool ShowEffect
    {
        set
        {
            // Has no result while the effect is still loading; its callback shows the effect
            // itself.
            if (m_NpcEffect.Exists())
                m_NpcEffect.Owner.Active = value;
        }
    }

    public bool IsActiveNPC() => Owner.Active;

    public void InitData(NPCData npcData, MapObjectData? mapObjectData)
    {
        m_npcData = npcData;
        m_mapObjectData = mapObjectData;
        if (mapObjectData is not null)
            m_fieldIDInServer = MapObjectManager.FieldObjectIndexOf(mapObjectData);
        CreateNpcEffect();
        // Needs the row set above, which holds the least and greatest pause.
        m_NextNpcMessageTime = CalcNextNpcMessageTime();
    }

    public void LinkComponents(SceneObject model)
    {
        BaseObject = model;
        m_LODGroup = model.Get<LodGroup>();
        m_AudioSourceGroup = model.Get<AudioSourceGroup>();
        m_AudioSource = model.Get<SoundSource>();
        m_effectHelperGroup = model.Get<EffectHelperGroup>();

        // The shell has none, and he would speak from his feet.
        m_ColliderHeight = HeightOf(model);
        // If the tag isn't there yet, OnNameTagLoaded makes the same call later.
        if (NPCNameTagObject.Exists())
            NPCNameTagObject.SetObject(this);
    }

    public void AddShellRigidBody()
    {
        // Driven by code and free of gravity, so the shell stays where it was put. The manager
        // removes this body once the model is attached.
        m_ShellRigidbody = Owner.Add<Body>();
        (m_ShellRigidbody.IsDriven, m_ShellRigidbody.Falls) = (true, false);
    }

    public void RemoveShellRigidBody()
    {
        if (m_ShellRigidbody.Exists())
            m_ShellRigidbody.Destroy();
        m_ShellRigidbody = null;
    }

    public void CreateNpcEffect()
    {
        // A negative index means no effect; 0 is a valid index.
        if (m_npcData.EffectIndex < 0)
            return;

        // Hides the old effect while the reference to it still exists; after the next line it
        // could no longer be reached from here.
        ShowEffect = false;
        m_NpcEffect = null;
        const CreateOptions Options = CreateOptions.Link | CreateOptions.IgnoreConfig | CreateOptions.EnsureCreation;
        EffectManager.instance.CreateEffectAsync(m_npcData.EffectIndex, this, Owner, Options, (_, effect, _) =>
        {
            m_NpcEffect = effect;
            ShowEffect = true;
        }, LOAD_PRIORITY.EFFECT);
    }

    public float CalcNextNpcMessageTime()
    {
        var (least, most) = (m_npcData.sayCooltimeMin, m_npcData.sayCooltimeMax);
        // A 0 in either bound turns the lines off. Bounds of 10 and 20 give a pause of 10 to 19,
        // and reversed ones such as 30 and 10 give 30, because Math.Max keeps the upper bound from
        // falling below the lower. Unscaled time lets the pause run on when game time is slowed.
        return least == 0 || most == 0 ? Never : Clock.UnscaledTime + Chance.Source.Next(least, Math.Max(least, most));
    }

    /// <summary>What he says when the player has no quest to talk about.</summary>
    public void ShowDefaultEventSay()
    {
        EventSayManager.instance.ShowEventSay(m_npcData.DefaultEventSayIndex);
        EventSayManager.instance.CurNpcData = m_npcData;
    }

    public void WhenEntered(Collider other)
    {
        if (IsWelcomePlayer(other))
            NPCManager.instance.AddInteractableNPC(this);
    }

    public void WhenLeft(Collider other)
    {
        // Another collider leaving must not end the player's own conversation.
        if (!IsWelcomePlayer(other))
            return;

        NPCManager.instance.RemoveInteractableNPC(this);
        EventSayManager.instance.CurNpcData = null;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Owner.Tag = GameObjectTag.NPC;
        m_ColliderHeight = HeightOf(Owner);
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        NPCNameTag.LoadFor(this, OnNameTagLoaded);
        // The filter asks for the player and his quests, so it is left out in the editor.
        if (GameApp.IsPlayMode)
            OnUpdateNPCViewFilter();
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (Clock.UnscaledTime <= m_NextNpcMessageTime)
            return;

        // The next time is set before the tests below. An NPC out of view skips his turn and waits
        // a whole new pause, so he doesn't speak the moment he comes into view.
        m_NextNpcMessageTime = CalcNextNpcMessageTime();
        if (NPCNameTagObject.Exists() && NPCNameTagObject.IsVisible && NpcMessageDataTable.instance.GetMessageInEntry(this) is { Length: > 0 } line)
            ChatManager.instance.Recv_SC_ChatMessage_Npc(NounSubstitutionUtil.instance.Do(line).text, Name, m_fieldIDInServer, Realm);
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        // When the scene closes the manager may be destroyed before him.
        if (NPCManager.instance.Exists())
            NPCManager.instance.RemoveInteractableNPC(this);
    }

    /// <summary>
    /// A capsule lying on its side is as high as it is thick: a radius of 0.5 gives 1. A missing
    /// collider, or one of another shape, gives 0.
    /// </summary>
    private static float HeightOf(SceneObject body) => body.Get<Collider>() switch
    {
        BoxCollider box => box.Size.Y,
        CapsuleCollider capsule => capsule.Axis == CapsuleAxis.Y ? capsule.Height : 2 * capsule.Radius,
        _ => 0,
    };

    private bool IsWelcomePlayer(Collider collider)
    {
        var player = CharacterManager.instance.Player;
        // Only the local player's own object counts, and only when the NPC is of his realm or
        // neutral. Other characters and colliders walk through the trigger without effect.
        return player.Exists() && collider.Owner == player.Owner && (Realm == player.Realm || Realm == E_REALM.NEUTRAL);
    }

    private void OnNameTagLoaded(NPCNameTag tag)
    {
        // The tag has to be stored first, because UpdateNPCQuestMark below reads it from the NPC.
        NPCNameTagObject = tag;
        tag.SetObject(this);
        tag.Owner.Active = ShowNameTag;

        // The quests were looked at before there was a tag to show them on.
        tag.SetActiveIcon(HasAcceptableQuest());
        NPCManager.instance.UpdateNPCQuestMark(this);
    }
}
