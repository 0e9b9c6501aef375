/*
 * Gives an actor its ControllerCollection and answers questions about its size, state and skill
 * from it. Each set-up method gets the collection through EnsureControllers, which creates it on
 * first use, and then runs the Init method for that kind of actor. Models that are only shown are
 * also held still first. The size and state queries tolerate a missing collection, so they can be
 * asked before the set-up.
 */
using Engine;

// Setting the controllers up, once for each kind of actor.
public abstract partial class LivingObject
{
    /// <summary>Null between the creation of the component and its set-up, which its manager runs right afterwards.</summary>
    public ControllerCollection Controllers { get; set; } = null!;

    /// <summary>
    /// Also 0 when there is no BController, as for a model that nobody steers.
    /// </summary>
    public virtual float ColliderHeight => Controllers?.BController is var controller && controller.Exists() ? controller.m_colliderHeight : 0;

    public float ColliderRadius => Controllers?.BController is var controller && controller.Exists() ? controller.m_colliderRadius : 0;

    private ControllerCollection EnsureControllers() => Controllers ??= new(this);

    /// <summary>
    /// Depends on the order of the enum: Skill01 to SpecialSkill02 are 13 to 24, so Attack4 (12)
    /// and IntroSkill (25) are no skill states, while SkillFury (62) and the two awakening states
    /// (70 and 71) are named singly.
    /// </summary>
    public static bool IsSkillState(AIStateTypes state) => state is (>= AIStateTypes.Skill01 and <= AIStateTypes.SpecialSkill02)
        or AIStateTypes.SkillFury or AIStateTypes.AwakenTransform or AIStateTypes.AwakenTransformAttack;

    /// <summary>
    /// Unlike the queries here, this needs the controllers to be set up and throws without them.
    /// </summary>
    public void SetAiState(AIStateTypes state) => Controllers.LivingObjectUtilityController.SetAiState(state);

    /// <summary>
    /// False without a BController, whatever state is asked for, even None.
    /// </summary>
    public bool CompareAIState(AIStateTypes state) => Controllers?.BController is var controller && controller.Exists() && controller.m_aiState == state;

    /// <summary>The index of the current skill for a skill state; otherwise -1.</summary>
    public int GetSkillIndex(AIStateTypes state) =>
        IsSkillState(state) && Controllers?.ActiveSkillController?.SkillCurrent is { } skill ? skill.Index : -1;

    public void CreateEffectController() => EnsureControllers().CreateEffectController();

    public void InitComponent_Preview(bool allowLobbyAnimation)
    {
        HoldStill();
        EnsureControllers().Init_Preview(allowLobbyAnimation);
    }

    public void InitComponent_SkillanimationView(bool isAwakenPreview)
    {
        HoldStill();
        EnsureControllers().Init_SkillAnimationView(isAwakenPreview);
    }

    public void InitComponent_Player(CharacterTypes characterType) => EnsureControllers().Init_PlayerController(characterType);

    public void InitComponent_AsyncCharacter(CharacterTypes characterType) => EnsureControllers().Init_AsyncLoadCharacterController(characterType);

    public void InitComponent_Bot() => EnsureControllers().Init_BotController();

    public void InitComponent_AsyncBot() => EnsureControllers().Init_AsyncBotController();

    public void InitComponent_Monster()
    {
        // Read before EnsureControllers, which fills Controllers: false on the first set-up, true
        // when the actor is set up again.
        var isReused = Controllers is not null;
        EnsureControllers().Init_MonsterController(isReused);
    }

    public void InitComponent_SkillPreviewMonster() => EnsureControllers().Init_SkillPreviewMonsterController();

    public void InitComponent_Harvest()
    {
        var isReused = Controllers is not null;
        EnsureControllers().Init_HarvestController(isReused);
    }

    public virtual void InitControllersControllableObject()
    {
        // The opposite sense of isReused: true only if no collection exists yet, so it too must be
        // read first.
        var baseInit = Controllers is null;
        EnsureControllers().InitControllableObjController(baseInit);
    }

    public void InitComponent_Pet() => EnsureControllers().Init_PetController();

    /// <summary>After the model was replaced.</summary>
    public void ReconnectComponent(bool isPreview)
    {
        EnsureControllers().Init(isPreview);
        ConnectColliders();
    }

    /// <summary>A model on a page neither falls nor snaps to the ground of the field behind it.</summary>
    private void HoldStill()
    {
        if (Owner.Get<Body>() is var body && body.Exists())
            (body.Falls, body.Frozen) = (false, Axes.All);
        if (Owner.Get<NavigationAgent>() is var agent && agent.Exists())
            agent.Enabled = false;
    }
}
