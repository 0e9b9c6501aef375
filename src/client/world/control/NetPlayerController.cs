/*
 * Updates the current state in each frame that is its turn, provided HasUpdate lists that state.
 * This goes on while the character is hidden: invisibility only switches off the animator and
 * holds back the idle emotions. Navigation is turned off at the start, before the obstacle is
 * added.
 */
using Engine;
using static AIStateTypes;

/// <summary>Plays what the server relays of another player's character.</summary>
public sealed partial class NetPlayerController : RelayedController
{
    /// <summary>
    /// Handed by reference to UpdateRandomEmotion; null after a reset, so no old time carries over.
    /// </summary>
    private float? m_StandIdleEmotionTimer;

    /// <summary>
    /// False also for an owner that is missing or is no CharacterObject.
    /// </summary>
    public bool IsVisible() => m_Owner is CharacterObject { m_enabledParts: true };

    public bool IsAccessableAnimator() => m_Owner.Controllers.AnimationController.Animator.Exists();

    /// <summary>
    /// Adds no obstacle itself; it only turns navigation off, as WhenStarted does before
    /// AddObstacle.
    /// </summary>
    public void EnableNavMeshObstacle() => APINav.SetEnable(false);

    protected override void WhenStarted()
    {
        base.WhenStarted();
        API_SetDieStateAndActive(false, 0);
        API_SetUseDissolveEffect(false, 0);
        APINav.SetEnable(false);
        AddObstacle();

        // His model may never be loaded, but he must follow the server's moves.
        if (m_aiState == None)
            API.SetAiState(Idle);

        HearOfOwnStates();
    }

    protected override void WhenDisabled()
    {
        ResetRandomEmotionProcess();
        base.WhenDisabled();
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        // Set anew each frame, so the animator follows a change of visibility without being told.
        if (m_Owner.Controllers.AnimationController.Animator is var animator && animator.Exists())
            animator.Enabled = IsVisible();
        if (HasTurn() && HasUpdate(m_aiState))
            UpdateState();
    }

    protected override void UpdateStandIdle()
    {
        UpdateIdle();
        if (IsVisible())
            UpdateRandomEmotion(ref m_StandIdleEmotionTimer);
    }

    protected override void ResetRandomEmotionProcess()
    {
        base.ResetRandomEmotionProcess();
        m_StandIdleEmotionTimer = null;
    }

    /// <summary>The other states belong to monsters, or end with the next relayed action.</summary>
    private static bool HasUpdate(AIStateTypes state) => state is Idle or Move or Dash or (>= Attack and <= Skill06) or (>= Evade and <= SpecializeSiege)
        or (>= Block and <= StandIdle) or (>= Happy and <= FieldEnding) or Returning or FindItem or FindItemLoop or WingFly or SiegeLoop or AwakenTransform or AwakenTransformAttack;
}
