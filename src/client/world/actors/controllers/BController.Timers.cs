using Engine;

// The AI runs only on the client that owns the actor.
public abstract partial class BController
{
    private const float RegenerationPeriod = 5;

    private bool m_OnStateTimerStarted;
    protected bool m_AttackControlledByAIServer;

    /// <summary>The AI server commands the attacks; the state timer runs while it does.</summary>
    public bool AttackControlledByAIServer
    {
        get => m_AttackControlledByAIServer;
        set
        {
            m_AttackControlledByAIServer = value;
            if (value)
                StartStateTimer();
            else
                StopStateTimer();
        }
    }

    public void StartAIFunction()
    {
        if (Enabled)
            StartAIFunctionImpl();
    }

    public virtual void StopAIFunction()
    {
        AIStateChanged.Remove(OnStateChanged);
        StopStateTimer();
        CancelTimer(OnTick_5Sec);
    }

    protected virtual void StartAIFunctionImpl()
    {
        if (!m_Owner.Exists() || m_Owner.Controllers is null)
            return;

        // Started twice, an actor would report each skill twice.
        if (!AIStateChanged.Contains(OnStateChanged))
            AIStateChanged.Add(OnStateChanged);
        StartStateTimer();
        if (!HasTimer(OnTick_5Sec))
            Every(RegenerationPeriod, RegenerationPeriod, OnTick_5Sec);

        if (m_aiState != AIStateTypes.BossShowUp && !IsFieldBossRecord)
            API.SetAiState(AIStateTypes.Idle);
    }

    /// <param name="startState">The state that was entered.</param>
    /// <param name="endState">The state that was left.</param>
    protected virtual bool OnStateChanged(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState) => false;

    protected virtual void OnStateTimer() { }

    protected void StartStateTimer()
    {
        if (m_OnStateTimerStarted)
            return;

        var period = GameAppPrePlay.IsPrePlay && GameAppPrePlay.instance.Exists()
            ? GameAppPrePlay.instance.AIUpdateTime
            : GameApp.instance.m_monsterAIUpdateTime;
        Every(period, period, OnStateTimer);
        m_OnStateTimerStarted = true;
    }

    protected void StopStateTimer()
    {
        CancelTimer(OnStateTimer);
        m_OnStateTimerStarted = false;
    }

    private void OnTick_5Sec() => m_Owner.Controllers.PassiveSkillController?.RegenHp();
}
