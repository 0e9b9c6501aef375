using Engine;
using Keys = ClientConfigData.Keys;

/// <summary>The model of the awakening preview. After a skill it stays on guard for a moment before it stands at ease.</summary>
public sealed class AwakenPreviewController : SkillCreatingPreviewController
{
    public const float IDLE_WAIT_TIME = 2;

    private DateTime? m_IdleExpireTime;
    private AIStateTypes m_lastSkillState;

    public bool IsAtRest => AIState is AIStateTypes.StandIdle or AIStateTypes.Idle && !m_attacking;

    /// <summary>Seconds for which the second body is shown after the change.</summary>
    public static float TransformedTime => ClientConfigDataTable.instance.FindFloatValue(Keys.TransformSkillPreviewDelayTime, 0);

    /// <summary>Seconds on guard after a demonstration.</summary>
    public static float IdleWaitTime(bool afterTransformation) =>
        ClientConfigDataTable.instance.FindFloatValue(afterTransformation ? Keys.TransformPreviewDelayTime : Keys.SkillPreviewDelayTime, IDLE_WAIT_TIME);

    /// <summary>Puts a figure at ease, in its usual body.</summary>
    public static void Rest(CharacterObject figure)
    {
        figure.Controllers.AnimationController.SetAnimState(AnimState.StandIdle);
        EndTransformation(figure);
    }

    public static void EndTransformation(CharacterObject figure)
    {
        if (figure.AwakenTransformState == E_AWAKEN_TRANSFORMATION_STATE.NONE)
            return;

        figure.AwakenTransformState = E_AWAKEN_TRANSFORMATION_STATE.NONE;
        figure.AwakenTransformEnd();
    }

    protected override void UpdateSkill()
    {
        (m_IdleExpireTime, m_lastSkillState) = (null, AIState);
        API.CheckIdleStateAndSetIdle();
    }

    protected override void UpdateIdle()
    {
        var (now, hasTransformed) = ((DateTime)BDateTime.Now, m_lastSkillState == AIStateTypes.AwakenTransform);
        m_IdleExpireTime ??= now.AddSeconds(IdleWaitTime(hasTransformed) + (hasTransformed ? TransformedTime : 0));
        if (now >= m_IdleExpireTime)
            API.CheckStandIdleStateAndSetStandIdle();
        base.UpdateIdle();
    }
}
