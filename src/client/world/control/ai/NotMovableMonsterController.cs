using Engine;

/// <summary>A monster that others walk around.</summary>
[NamedController]
public class NotMovableMonsterController : MonsterController
{
    public override void InitData()
    {
        base.InitData();
        APINav.SetAvoidancePriority(0);
    }
}

/// <summary>Flinches at every hit.</summary>
[NamedController]
public class NotMovableHittenAnimationMonsterController : NotMovableMonsterController
{
    public override void OnHit(LivingObject? attackerObject, float damage, int fromServer)
    {
        API.SetAiState(AIStateTypes.Hitten);
        m_stateChangedAsPresetByClient = false;
    }
}

/// <summary>Has no AI: the server fires it. Between shots it shows whether it is switched on.</summary>
public abstract class TurretController : NotMovableMonsterController
{
    private GameObjectHolder? m_holder;

    protected override void StartAIFunctionImpl() { }

    public override void StopAIFunction() { }

    public void SetActive_OnEffect(bool value)
    {
        if (!m_holder.Exists())
            m_holder = Owner.GetBelow<GameObjectHolder>();
        GameObjectHolderExtensions.SetActive(m_holder, "OnEffect", value);
    }

    protected abstract bool NeedToActivate();

    /// <summary>To be called when the fight that it belongs to begins or ends.</summary>
    protected void WakeOrRest()
    {
        var isOn = NeedToActivate();
        SetActive_OnEffect(isOn);
        if (isOn)
            API.SetAniFlag(AnimatorHash.Intro, true);
        else
            API.SetAiState(AIStateTypes.Idle);
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        AIStateChanged.Add(OnStateChanged);
    }

    protected override void UpdateSkill() => API.CheckIdleStateAndSetIdle();

    protected override bool OnStateChanged(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState)
    {
        if (startState != AIStateTypes.Idle)
            return true;

        var isOn = NeedToActivate();
        SetActive_OnEffect(isOn);
        if (isOn)
            API.SetAniFlag(AnimatorHash.On, true);
        return true;
    }
}
