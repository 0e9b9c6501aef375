using System.Numerics;
using Engine;

// Shakes and animated moves. They act on the rig: root > transformer > move object > shake object > camera.
public sealed partial class CameraController
{
    private const float ShakeAmplitude = 0.4f;
    private const float ShakeFrequency = 18;

    /// <summary>Plays scripted and skill moves of the camera. Without a state machine it counts as idle.</summary>
    [Optional] public Animator? m_transformer;
    [Optional] public Animator? m_shaker;

    /// <summary>Moved by the zooms of cut-scenes.</summary>
    [Optional] public SceneObject? m_tweenMoveController;
    [Optional] public SceneObject? m_tweenShakeController;

    private bool m_lockShaker;

    /// <summary>A skill's move was triggered, and the transformer has not left its idle state yet.</summary>
    private bool m_skillCamAnimationStart;

    /// <summary>A scripted move has left the idle state.</summary>
    private bool m_checkWaitCameShake;

    /// <summary>Blocks scripted moves, skill moves and the fade of the background.</summary>
    public bool LockAnimation { get; set; }
    public bool LockSkillAnimation { get; set; }
    public bool SkillCamAnimation { get; private set; }

    /// <summary>A triggered move of the transformer has not finished yet.</summary>
    public bool m_cameraAnimatorScene { get; private set; }

    /// <summary>Set while an awakening transformation has moved the transformer; the end of its cut-scene puts that back.</summary>
    public bool AwakenTransformStateOnChanging { get; set; }

    private bool HasTransformer => m_transformer.Exists() && m_transformer.IsReady;
    private bool IsTransformerIdle => !HasTransformer || m_transformer!.State().Hash == AnimatorHash.WaitCamShake;

    /// <summary>Keeps a skill's camera move in step with the player's animation.</summary>
    public void SetTransformerSpeed(float speed)
    {
        if (m_transformer.Exists())
            m_transformer.Speed = speed;
    }

    public void API_SetTriggerOfShaker(int triggerHash)
    {
        if (m_shaker.Exists() && !m_lockShaker)
            m_shaker.Set(triggerHash, true);
    }

    public void API_LockShaker()
    {
        if (!m_shaker.Exists())
            return;

        m_shaker.Set(AnimatorHash.CamShake01, false);
        m_shaker.Set(AnimatorHash.CamShake02, false);
        m_shaker.Set(AnimatorHash.CamShake03, false);
        m_shaker.Set(AnimatorHash.WaitCamShake, true);
        ResetPlace(m_tweenMoveController);
        StopShake();
        m_lockShaker = true;
    }

    public void API_UnlockShaker()
    {
        if (m_shaker.Exists())
            m_shaker.Set(AnimatorHash.WaitCamShake, false);
        m_lockShaker = false;
    }

    public void API_ShakeWithTween(float power, float time, Ease easeType) => API_ShakeWithTween(new Vector3(power), time, easeType);

    public void API_ShakeWithTween(Vector3 amount, float time, Ease easeType)
    {
        if (m_lockShaker || !m_tweenShakeController.Exists())
            return;

        StopShake();
        var scale = ShakePower;
        m_tweenShakeController.DOShakePositionSimple(time, amount * scale).Eased(easeType).WhenComplete(StopShake);
    }

    public void API_SetTriggerOfTransformer(int triggerHash)
    {
        if (LockAnimation || !HasTransformer)
            return;

        (m_cameraAnimatorScene, m_checkWaitCameShake) = (true, false);
        m_transformer!.Set(triggerHash, true);
    }

    public void API_SetSkillTriggerOfTransformer(int triggerHash)
    {
        if (!LockSkillAnimation)
            API_SetTriggerOfTransformer(triggerHash);
    }

    public void API_ClearTransformerSkillParam()
    {
        if (!HasTransformer)
            return;

        m_transformer!.Set(AnimatorHash.SkillValue, 0);
        m_transformer.Set(AnimatorHash.Skill, false);
        m_transformer.Set(AnimatorHash.StopIntro, true);
    }

    /// <summary>Snaps behind the player and lets the transformer play a move from there.</summary>
    public void API_SkillCamAnimationStart(int parameterHash)
    {
        if (LockAnimation || LockSkillAnimation || !HasTransformer)
            return;

        SkillCamAnimation = m_skillCamAnimationStart = true;
        API_SetSkillTriggerOfTransformer(parameterHash);
        API_SetMovieScenePosition(true);
    }

    public void API_SkillAnimationStart(int skillNumber)
    {
        API_SkillCamAnimationStart(AnimatorHash.Skill);
        if (m_skillCamAnimationStart)
            m_transformer!.Set(AnimatorHash.SkillValue, skillNumber);
    }

    public void API_SkillCamAnimationEnd()
    {
        SkillCamAnimation = m_skillCamAnimationStart = false;
        API_ClearTransformerSkillParam();
        API_SetMovieScenePosition(false);
    }

    /// <summary>Takes the place that camera animations are made for, or glides back to the view mode.</summary>
    public void API_SetMovieScenePosition(bool movieScene)
    {
        if (!movieScene)
        {
            SetViewMode(ViewMode);
            return;
        }

        var normal = m_cameraSettings[ViewModes.Normal];
        TakeDistanceAndPitch(normal);
        (m_originalFieldOfView, m_targetFieldOfView) = (normal.FieldOfView, normal.FieldOfView + m_adjustFieldOfView);
        ResetFieldOfView();
        InitCameraPosFromPlayer(normal);
    }

    protected override void EachFrame()
    {
        ApplyShaker();
        if (!m_cameraAnimatorScene)
            return;

        m_checkWaitCameShake |= !IsTransformerIdle;
        m_cameraAnimatorScene = !m_checkWaitCameShake || !IsTransformerIdle;
    }

    private static float ShakePower => GameAppPrePlay.IsPrePlay ? GameAppPrePlay.instance.CameraShakePower : GameApp.instance.cameraShakePower;

    private static void ResetPlace(SceneObject? item)
    {
        if (item.Exists())
            (item.LocalPosition, item.LocalRotation, item.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    /// <summary>The shaker's states give a shake its length; it sways the camera along smooth noise and dies away.</summary>
    private void ApplyShaker()
    {
        if (!m_shaker.Exists() || !m_shaker.IsReady || MovieSceneModeLock.IsLock && m_shaker.Owner.Parent != m_tweenShakeController)
            return;

        var state = m_shaker.State();
        var strength = state.Hash == AnimatorHash.CamShake01 ? 1 : state.Hash == AnimatorHash.CamShake02 ? 2 : state.Hash == AnimatorHash.CamShake03 ? 3 : 0;
        var amount = strength * ShakeAmplitude * ShakePower * MathF.Max(0, 1 - (float)state.Time);
        var along = Clock.Time * ShakeFrequency;
        m_shaker.Owner.LocalPosition = new Vector3(Noise.At(along, 0.5f) - 0.5f, Noise.At(0.5f, along) - 0.5f, 0) * amount;
    }

    private void StopShake()
    {
        if (m_tweenShakeController.Exists())
            Tweens.StopOn(m_tweenShakeController);
        ResetPlace(m_tweenShakeController);
    }

    /// <summary>Also ends a skill's move once the transformer is idle again.</summary>
    private bool IsMovedByAnimation()
    {
        if (!IsTransformerIdle)
        {
            m_skillCamAnimationStart = false;
            return true;
        }

        if (SkillCamAnimation && !m_skillCamAnimationStart)
            API_SkillCamAnimationEnd();
        return false;
    }
}
