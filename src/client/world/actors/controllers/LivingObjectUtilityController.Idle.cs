using Engine;

// A state is over when its own animation has been seen and the animator is back in its idle.
public sealed partial class LivingObjectUtilityController
{
    private bool ShowsIdle => Animation.CheckCurrentAnim(AnimatorHash.Idle) || Animation.CheckCurrentAnim(AnimatorHash.StandIdle);

    public AnimState GetCurrentAnimState() => Animation.AnimState;

    public bool GetAniFlag(int hash) => Animation.Animator.Exists() && Animation.Animator.GetBool(hash);

    public void SetAniFlag(int hash, bool flag)
    {
        if (Animation.Animator.Exists())
            Animation.Animator.Set(hash, flag);
    }

    /// <summary>Without a running animator every state is over at once.</summary>
    public bool CheckIdleState()
    {
        if (!Animation.m_InitController || !Animation.Animator.Exists() || !Animation.Animator.IsLive)
            return true;
        if (Controller.m_checkIdleState)
            return ShowsIdle;

        var state = AIState;
        if (state != AIStateTypes.Hitten && !Animation.GetCurrentAnimFlag())
            Animation.SetCurrentAnimFlag();

        var expected = state is AIStateTypes.Chase or AIStateTypes.GoToSpawnPos ? AnimatorHash.Move : BController.GetAIStateHash(state);
        if (Animation.CheckCurrentAnim(expected))
        {
            Controller.m_checkIdleState = true;
            Animation.ClearCurrentAnimFlag();
            return false;
        }

        // A model that lacks the state's animation would hold the actor in it for ever.
        return ShowsIdle && Clock.Time > Controller.m_checkAnimTime;
    }

    public void CheckIdleStateAndSetIdle() => CheckIdleStateAndSetNextState(AIStateTypes.Idle);

    public void CheckStandIdleStateAndSetStandIdle() => CheckIdleStateAndSetNextState(AIStateTypes.StandIdle);

    public void CheckIdleStateAndSetNextState(AIStateTypes state)
    {
        if (CheckIdleState())
            SetAiState(state);
    }
}
