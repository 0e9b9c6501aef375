/*
 * Rests in Idle facing its target, and takes input only when that target exists and neither it nor
 * a previewing partner is still away from its place or attacking.
 */
using Engine;

/// <summary>The attacker or the defender of the encyclopaedia's preview.</summary>
public sealed class SkillWikiPreviewController : SkillPreviewController
{
    public override bool IsReadySkillPreview() => IsAtItsPlace() && API.GetCurrentAnimState() == AnimState.Idle && !m_attacking;

    public override bool IsValidInput() => m_target.Exists() && IsReadySkillPreview() && IsPartnerReady();

    public override void LookAtTarget() => FaceTarget();

    protected override void WhenStarted()
    {
        base.WhenStarted();
        LookAtTarget();
    }

    protected override void UpdateIdleMove() => ReturnToPlace(AIStateTypes.Idle);
}
