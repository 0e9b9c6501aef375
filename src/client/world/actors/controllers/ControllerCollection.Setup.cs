/*
 * Sets up the controllers of one actor, with a public entry point for each case: player, bot,
 * monster, resource, vehicle, pet or preview. For a fighter, Drive comes first and sets
 * BController, Init then creates the other parts and ties them to the model, and Begin ends with
 * the controller's data and the speed. Actors whose model loads later go through InitWithoutModel,
 * and a second call does the model's share once it is there. Components are fetched from the scene
 * object or the model if already present, while plain controllers are mostly created anew on each
 * run.
 */
using Engine;

// Which controllers each kind of actor gets.
public sealed partial class ControllerCollection
{
    private SceneObject Root => Owner.Owner;

    /// <summary>
    /// Searched anew on each access, so it follows a replaced model. It throws while the model is
    /// absent, so the asynchronous set-ups must not read it in their first half.
    /// </summary>
    private SceneObject Model => Root.FindPath(ModelPath) is var model && model.Exists()
        ? model
        : throw new InvalidDataException($"the template of {Root.Name} has no child {ModelPath}");

    public void Init_PlayerController(CharacterTypes characterType)
    {
        // An unlisted type throws before Drive runs, so BController keeps its former value.
        Drive(characterType switch
        {
            CharacterTypes.Player => (BController)Attach<PlayerController>(),
            CharacterTypes.NetPlayer => Attach<NetPlayerController>(),
            CharacterTypes.ArenaEnemyBot => Attach<ArenaEnemyBotController>(),
            CharacterTypes.SkillPreview => Attach<SkillWikiPreviewController>(),
            _ => throw NotSpecified(characterType),
        });
        if (characterType is CharacterTypes.Player or CharacterTypes.ArenaEnemyBot)
            Owner.SetLODCullOff();

        // Needs the BController set above, because Init ends by clearing it.
        Init(isPreview: characterType == CharacterTypes.SkillPreview);
        ReturnController = new(this);
        if (characterType == CharacterTypes.Player)
        {
            // They follow the player's bag and the camp of his map.
            PotionController = new(this);
            ReturnController.Init();
        }
        // In pre-play the component is attached and its property filled, but its Init is left out.
        AttachWings(init: !GameAppPrePlay.IsPrePlay);
        AttachAwakenWeapon(init: !GameAppPrePlay.IsPrePlay);
        Begin();
    }

    /// <summary>For another player, whose model is loaded only when he is near.</summary>
    public void Init_AsyncLoadCharacterController(CharacterTypes characterType)
    {
        Drive(characterType == CharacterTypes.NetPlayer ? Attach<NetPlayerController>() : throw NotSpecified(characterType));
        CreateFighterParts();
        ReturnController = new(this);
        AttachMovement();
        // Takes the place of Init, which would throw here for want of a model.
        InitWithoutModel();
        AttachWings(init: true);
        AttachAwakenWeapon(init: true);
        SetSpeed();
    }

    /// <summary>
    /// Second half of Init_AsyncLoadCharacterController, to be called once the model exists.
    /// InitData waits until here, so it runs with the event listeners in place.
    /// </summary>
    public void Init_AsyncLoadCharacterController_AfterAnimationLoad()
    {
        AttachAnimationEvents(Model);
        BController.InitData();
    }

    public void Init_BotController()
    {
        Drive(BotControllerClass);
        Init(isPreview: false);
        AttachWings(init: true);
        Begin();
    }

    /// <summary>
    /// First half for a bot without a model. PostInit_AsyncBotController must follow, as only that
    /// binds the animator and calls Begin.
    /// </summary>
    public void Init_AsyncBotController()
    {
        Drive(BotControllerClass);
        CreateFighterParts();
        AttachMovement();
        InitWithoutModel();
        AttachWings(init: true);
    }

    public void PostInit_AsyncBotController()
    {
        AttachAnimationEvents(Model);
        BindAnimator(allowLobbyAnimation: false);
        AttachTrace(Model);
        Begin();
    }

    /// <param name="isReused">The monster comes from the pool and has its controllers.</param>
    public void Init_MonsterController(bool isReused)
    {
        // The cast throws for an owner whose data is not a monster's.
        var record = ((MonsterObjectData)Owner.LivingData).Record;
        if (!isReused)
            Drive(record.AIScriptFile);
        // Must come after Drive, because HoldInPlace checks the class of BController. It applies
        // to pooled monsters as well.
        if (record.HasProperty(MonsterDataRecordBlock.Handle.MonsterProperty.MOVEHOLD))
            HoldInPlace();

        if (isReused)
            Init_MonsterForReuse();
        else
            Init(isPreview: false);
        Begin();
    }

    /// <summary>
    /// Creates nothing: it restarts the controllers left from the first Init, so without that run
    /// they are null and this fails.
    /// </summary>
    public void Init_MonsterForReuse()
    {
        EffectController.Init();
        MovingController.Init(this);
        MovingController.StartMoving();
        ActiveSkillController.InitActiveSkill();

        // A boss comes back in the form in which it left, so it has the skills of that phase.
        var boss = (MonsterObject)Owner;
        // Follows InitActiveSkill, so the phase's skills replace the set just loaded and are not
        // overwritten by it.
        ActiveSkillController.ReplaceToPhaseSkill(MobPhaseEntryDataTable.instance.Get(boss.CurrentPhaseEntry, boss.CurrentPhase));
        AnimationController.InitAnimation(allowLobbyAnimation: false);
        SetSpeed();
    }

    public void Init_SkillPreviewMonsterController()
    {
        Drive(Root.Add<SkillWikiPreviewController>());
        Init(isPreview: false);
        Begin();
    }

    public void Init_HarvestController(bool isReused)
    {
        // Only the first call creates parts; a later one finds BController and just runs InitData
        // again. Begin is not used, because SetSpeed needs a NavigationController and a resource
        // gets none.
        if (!BController.Exists())
        {
            Drive(Attach<HarvestController>());
            LivingObjectUtilityController = new(this);
            CreateEffectController();
        }
        BController.InitData();
    }

    /// <summary>Runs again whenever a vehicle passes between the player's hands and the server's.</summary>
    public void InitControllableObjController(bool baseInit)
    {
        if (Owner is not ControllableObject)
            return;

        // Example: when a player takes over, the NetControllableObjectController is destroyed and
        // a ControllableObjectController drives; when he leaves, the reverse.
        if (Owner.IsPlayer())
            Replace<NetControllableObjectController, ControllableObjectController>();
        else
            Replace<ControllableObjectController, NetControllableObjectController>();

        ReturnController ??= new(this);
        // Passing false relies on an earlier call with true: it reuses the moving and navigation
        // controllers, and with them skills, aggro and states, which Init would create anew or
        // reload.
        if (baseInit)
        {
            Init(isPreview: false);
        }
        else
        {
            MovingController.Init(this);
            NavigationController.SetPassCollider(false);
            NavigationController.InitNaveMeshAgent();
            NavigationController.InitRigidBody();
        }
        Begin();
    }

    /// <summary>
    /// Sets neither BController nor NavigationController, so Begin and SetSpeed must not be called
    /// for a pet.
    /// </summary>
    public void Init_PetController()
    {
        AnimationController = new(this);
        LivingObjectUtilityController = new(this);
        AttachAnimationEvents(Model);
    }

    public void Init_Preview(bool allowLobbyAnimation)
    {
        CreatePreviewParts();
        BindAnimator(allowLobbyAnimation);
        AttachAnimationEvents(Model);
        AttachAwakenWeapon(init: !GameAppPrePlay.IsPrePlay);
    }

    public void Init_SkillAnimationView(bool isAwakenPreview)
    {
        Drive(isAwakenPreview ? Attach<AwakenPreviewController>() : Attach<SkillCreatingPreviewController>());
        CreatePreviewParts();
        AttachMovement();
        // Begin is not called in this set-up, since CreatePreviewParts makes no
        // NavigationController.
        MovingController.Init(this);
        // It is tapped as soon as it is seen.
        MovingController.RefreshCollider();
        ActiveSkillController.InitCreateCharacterActiveSkill();
        CreateEffectController();
        ReturnController = new(this);
        BindAnimator(allowLobbyAnimation: true);
        AttachAnimationEvents(Model);
        AttachWings(init: true);
        HelpController.Init(this);
        AttachAwakenWeapon(init: !GameAppPrePlay.IsPrePlay);
    }

    /// <summary>What every fighter with a model needs. Its <see cref="BController"/> must be attached before.</summary>
    public void Init(bool isPreview)
    {
        // Read first, so that a missing model throws before any part is created or cleared.
        var model = Model;
        CreateFighterParts();
        AttachMovement();
        AttachAnimationEvents(model);

        if (!Main_Intro.UseTool)
        {
            if (isPreview)
                ActiveSkillController.InitPreviewActiveSkill();
            else
                ActiveSkillController.InitActiveSkill();
        }
        BindAnimator(allowLobbyAnimation: false);
        MovingController.Init(this);
        NavigationController.Init();
        AttachTrace(model);
        HelpController.Init(this);
        // Clears the controller last; InitData and the speed are left to the caller, normally
        // through Begin.
        BController.Clear();
    }

    private string BotControllerClass => ((BotObjectData)Owner.LivingData).Record.AIController;

    private static ArgumentOutOfRangeException NotSpecified(CharacterTypes characterType) =>
        new(nameof(characterType), $"not specified character type : {characterType}");

    private T Attach<T>() where T : Component => Root.GetOrAddComponent<T>();

    /// <summary>
    /// The class name comes from the data tables. A class that is not a BController fails at the
    /// cast.
    /// </summary>
    private void Drive(string className) => Drive((BController)Root.Add(NamedControllers.Find(className)));

    private void Drive(BController controller)
    {
        BController = controller;
        controller.m_Owner = Owner;
    }

    private void Replace<TOld, TNew>() where TOld : BController where TNew : BController
    {
        // The old controller goes before the new one is attached, so the two never drive the actor
        // together.
        if (Root.Get<TOld>() is var old && old.Exists())
            old.DestroyNow();
        Drive(Attach<TNew>());
    }

    private void Begin()
    {
        // Needs both BController and NavigationController, the latter through SetSpeed.
        BController.InitData();
        SetSpeed();
    }

    private void CreatePreviewParts()
    {
        LivingObjectUtilityController = new(this);
        AnimationController = new(this);
        ActiveSkillController = new(this);
        PassiveSkillController = new(this);
    }

    private void CreateFighterParts()
    {
        // When a model is replaced, nobody else ends its timed components, and the old navigation must stop listening to the actor's locks.
        PassiveSkillController?.Skills.Clear();
        // Both calls must precede the creation below, which overwrites the references. On a first
        // run both are null and nothing happens.
        NavigationController?.Clear();

        CreatePreviewParts();
        DamageController = new(this);
        AggroController = new(this);
        CreateEffectController();
        ReservationController = new(this);

        // A boss takes its states into its next phase, and with them whoever shows them.
        StateController ??= new(this);
        BattleStateController = new(this);
        NavigationController = new(this);
    }

    /// <summary>
    /// The part of Init that needs no model; CreateFighterParts and AttachMovement must have run
    /// before.
    /// </summary>
    private void InitWithoutModel()
    {
        ActiveSkillController.InitActiveSkill();
        MovingController.Init(this);
        NavigationController.Init();
        HelpController.Init(this);
    }

    private void AttachMovement()
    {
        HelpController = Attach<HelpController>();
        MovingController = Attach<MovingController>();
    }

    private void BindAnimator(bool allowLobbyAnimation)
    {
        AnimationController.InitController(forceInit: false);
        AnimationController.InitAnimation(allowLobbyAnimation);
    }

    private void AttachAnimationEvents(SceneObject model)
    {
        // These stand on the model, not on the actor, so a new model needs this call again; the
        // properties then point to its components.
        AnimationEventController = model.GetOrAddComponent<AnimationEventController>();
        AnimationEventControllerEffect = model.GetOrAddComponent<AnimationEventController_Effect>();
        model.GetOrAddComponent<AnimationEventReceiver>().Parent = AnimationEventController;
        AnimationEventController.Actor = AnimationEventControllerEffect.Actor = Owner;
    }

    private void AttachTrace(SceneObject model)
    {
        TraceController = model.GetOrAddComponent<TraceController>();
        TraceController.Init(this);
    }

    private void AttachWings(bool init)
    {
        WingAnimationController = Attach<WingAnimationController>();
        if (init)
            WingAnimationController.Init(this);
    }

    private void AttachAwakenWeapon(bool init)
    {
        AwakenTransformWeaponAnimationController = Attach<AwakenTransformWeaponAnimationController>();
        if (init)
            AwakenTransformWeaponAnimationController.Init(this);
    }

    private void HoldInPlace()
    {
        // Other controller classes named by the record are left as they are, and a monster without
        // a Body is accepted.
        if (BController is MonsterController monster)
            monster.LookAtSpeed = 0;
        if (Root.Get<Body>() is var body && body.Exists())
            (body.IsDriven, body.Frozen) = (true, Axes.All);
    }
}
