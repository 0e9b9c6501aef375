/*
 * Lets the previewed figure perform a skill and times the button overlay to it. A request starts a
 * preparation under a screen lock, which waits for loading and for the figure to rest, aims the
 * camera and then calls SetSkillAnimationAndUI. That method sends the skill's command to the
 * figure's controller and starts Co_SetSkillCoolTime, which keeps IsOnSkillAnimation set and
 * gestures off until the time is over. Clicks on skills are refused while the flag is set, but a
 * request that comes during a preparation replaces it.
 */
using System.Collections;
using Engine;
using Command = GameCommand.Button;

// The figure performs one skill at a time, while an overlay runs over its button.
public sealed partial class UI_AwakenCharacter_Preview
{
    /// <summary>Seconds for which the buttons stay dead after a demonstration.</summary>
    private const float Pause = 1;

    private static readonly Command[] _skillbuttonID = [Command.Skill1, Command.Skill2, Command.Skill3, Command.Skill4, Command.Skill5];

    private Routine? m_preparation;

    public bool IsOnSkillAnimation { get; private set; }

    public void OnClickSkill(int buttonIndex)
    {
        if (!IsOnSkillAnimation)
            Demonstrate(Co_WaitAndUseSkill(buttonIndex, cameraAnim: false, skillAnim: true), ScreenLockKeys.CHARACTER_PREVIEW_SKILL_LOADING);
    }

    public void OnClickTransformSkill(int buttonIndex) => UseTransformSkill(buttonIndex, cameraAnim: false, skillAnim: true);

    public void ResetSkillCooltimeUI()
    {
        foreach (var button in m_coolTimeUI.Concat(m_TransformSkillCoolTimeUI))
            button.SetActive(false);
    }

    protected override void WhenDisabled()
    {
        // The last step of Co_SetSkillCoolTime usually frees the buttons and the gestures; a
        // screen disabled before then has to do it here, or both would stay blocked.
        StopRoutine(m_preparation);
        (IsOnSkillAnimation, Gestures.Enabled) = (false, true);
        if (Figure is var figure && figure.Exists())
            AwakenPreviewController.Rest(figure);
    }

    /// <summary>Seconds, without the wait on guard.</summary>
    private static float GetAnimatorLength(DisplaySkillType type, Skill skill, CharacterObject figure) =>
        SkillPreviewController.GetAnimatorLength(skill, figure) + (type == DisplaySkillType.Transform ? AwakenPreviewController.TransformedTime : 0);

    private static IEnumerator Co_EndTransformation(CharacterObject figure, float seconds)
    {
        yield return Wait.Seconds(seconds);
        // The figure may have been destroyed during the wait, for instance by closing the page.
        if (figure.Exists())
            AwakenPreviewController.EndTransformation(figure);
    }

    private void Demonstrate(IEnumerator preparation, string lockKey)
    {
        StopRoutine(m_preparation);
        m_preparation = StartRoutine(UI_ScreenLock.Locked(preparation, lockKey));
    }

    private void UseTransformSkill(int buttonIndex, bool cameraAnim, bool skillAnim)
    {
        if (!IsOnSkillAnimation && SkillAt(DisplaySkillType.Transform, buttonIndex) is { } skill && Figure is var figure && figure.Exists())
            Demonstrate(Co_WaitAndUseTransformSkill(figure, skill, buttonIndex, cameraAnim, skillAnim), ScreenLockKeys.CHARACTER_PREVIEW_AMINATION_LOADING);
    }

    private IEnumerator Co_WaitAndPlayAnimation()
    {
        yield return Wait.While(static () => GameResourceManager.instance.IsAsyncLoadRunning);
        AimCamera(cameraAnim: false, skillAnim: false);
    }

    private IEnumerator Co_WaitAndUseSkill(int buttonIndex, bool cameraAnim, bool skillAnim)
    {
        yield return Wait.While(IsFigureBusy);
        AimCamera(cameraAnim, skillAnim);
        SetSkillAnimationAndUI(DisplaySkillType.Active, buttonIndex);
    }

    private IEnumerator Co_WaitAndUseTransformSkill(CharacterObject figure, Skill skill, int buttonIndex, bool cameraAnim, bool skillAnim)
    {
        // The second body is requested first, because the wait below also covers loads that are
        // still running. The skill and animation controllers are then set up before the command is
        // sent.
        yield return figure.CO_AsyncCreateAwakenTransformObject_Preview(useHighQualityModel: true, buttonIndex);
        yield return Wait.While(IsFigureBusy);
        var skills = figure.Controllers.ActiveSkillController;
        skills.InitCreateCharacterActiveSkill(skills.Skills, skill, skillAwakenTransformAttack: null);
        figure.Controllers.AnimationController.InitAnimation(allowLobbyAnimation: true);
        AimCamera(cameraAnim, skillAnim);
        SetSkillAnimationAndUI(DisplaySkillType.Transform, buttonIndex);
    }

    /// <summary>
    /// A missing figure, or one with another kind of controller, does not count as busy, so the
    /// wait ends once loading is done.
    /// </summary>
    private bool IsFigureBusy() =>
        GameResourceManager.instance.IsAsyncLoadRunning || Figure is var figure && figure.Exists() && figure.Controllers.BController is AwakenPreviewController { IsAtRest: false };

    private void AimCamera(bool cameraAnim, bool skillAnim)
    {
        var camera = CameraController.instance;
        // Skill clicks pass cameraAnim as false and get the preview system's camera; an
        // introduction passes true and plays the camera move of the class. Without a figure the
        // move is played in either case.
        if (!cameraAnim && Figure is var figure && figure.Exists())
        {
            UIManager.instance.PreviewSystem.Enable(figure.Owner, camera.CameraComponentClone!, camera.CameraComponentCloneContainer!, Page.Style, AnimState.StandIdle, skillAnim);
        }
        else if (camera.PreviewCameraAnimator is var animator && animator.Exists())
        {
            animator.Set(AnimatorHash.Preview, true);
            // A grade 3 class under the second grade 2 branch, for example, gets 4 + 2 = 6, and a
            // class without a place in the tree gets 0.
            animator.Set(AnimatorHash.PreviewValue, GetAwakenPreviewAnimatorValue(Page.AwakenPreviewCharacterIndex));
        }
    }

    private void SetSkillAnimationAndUI(DisplaySkillType type, int buttonIndex)
    {
        UpdateSkillDesc(type, buttonIndex);
        // An empty slot ends here with the hint shown, before the flag is set, so the buttons stay
        // usable.
        if (SkillAt(type, buttonIndex) is not { } skill || Figure is var figure && !figure.Exists())
            return;

        var (isTransformation, length) = (type == DisplaySkillType.Transform, GetAnimatorLength(type, skill, figure));
        (IsOnSkillAnimation, Gestures.Enabled) = (true, false);
        ((SkillPreviewController)figure.Controllers.BController).OnInput(new() { codeFlag = isTransformation ? Command.AwakenTransform : _skillbuttonID[buttonIndex] });
        if (isTransformation)
            StartRoutine(Co_EndTransformation(figure, length));
        UpdateSkillCoolTimeUI(type, buttonIndex, length);
    }

    /// <summary>
    /// The buttons wait longer than the motion takes. With a length of 3 s and an idle wait of 0.5
    /// s the overlay runs for 3 + 0.5 + 1 = 4.5 s.
    /// </summary>
    private void UpdateSkillCoolTimeUI(DisplaySkillType type, int buttonIndex, float length) =>
        StartRoutine(Co_SetSkillCoolTime(ButtonsOf(type)[buttonIndex], length + AwakenPreviewController.IdleWaitTime(type == DisplaySkillType.Transform) + Pause));

    private IEnumerator Co_SetSkillCoolTime(CoolTimeUI button, float seconds)
    {
        ResetSkillCooltimeUI();
        button.SetActive(true);
        // The share grows with the frame time: after 1 s of 4 it is 0.25. The loop ends before a
        // share of 1 is drawn, so that is set afterwards.
        for (var elapsed = 0f; elapsed < seconds; elapsed += Clock.Delta)
        {
            button.SetFillAmount(elapsed / seconds);
            yield return null;
        }
        button.SetFillAmount(1);
        (IsOnSkillAnimation, Gestures.Enabled) = (false, true);
        UIManager.instance.PreviewSystem.SetEnableFlag();
    }
}
