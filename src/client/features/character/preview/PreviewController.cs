/*
 * Runs the life of one preview. Enable stores the model, camera, container and a copy of the
 * style, starts input and poses the scene; EachFrame and EachFixedStep then have to be called
 * regularly and do nothing until Enabled is set, and Disable ends the preview. The methods share
 * PreviewObject, from which Actor and Pet are looked up, and Style, whose ranges hold the present
 * zoom and angles. Select effects are created asynchronously and come back through
 * OnCharacterSelectEffectCreated, which checks that they still belong to the model.
 */
using System.Numerics;
using Engine;

/// <summary>Lets the player look at one model on a page: turn it, zoom in on it and tap it. The page brings model and camera.</summary>
public sealed partial class PreviewController
{
    /// <summary>
    /// Set only by Enable, so a model given to DefaultPreview is treated as the same kind.
    /// </summary>
    private LivingObjectTypes m_curLivingObjType;
    private Effect? m_SelectCharEffect;
    private string m_selectEffectName = "";
    private float m_HideUiTrigger = PreviewStyles.HideUITriggerTime;

    public bool Enabled { get; private set; }
    public SceneObject? PreviewObject { get; set; }

    /// <summary>The model that <see cref="PreviewObject"/> stands in for.</summary>
    public SceneObject? OriginalPreviewObject { get; set; }

    /// <summary>The camera's parent: its position is the pivot, its rotation the orbit.</summary>
    public SceneObject? CameraContaier { get; set; }
    public SceneObject? CameraObject { get; set; }

    /// <summary>A copy of the page's style.</summary>
    public PreviewStyles Style { get; set; } = new();

    public bool BlockAutoHideUi
    {
        get;
        // Either value restarts the countdown, so a lifted block leaves the full 15 seconds.
        set
        {
            (field, m_HideUiTrigger) = (value, PreviewStyles.HideUITriggerTime);
            if (value)
                ShowUI();
        }
    }

    /// <summary>
    /// Looked up on each use, so it follows a change of PreviewObject.
    /// </summary>
    private LivingObject? Actor => PreviewObject.Exists() ? PreviewObject.Get<LivingObject>() : null;
    private PetObject? Pet => Actor as PetObject;
    /// <summary>
    /// Reads SceneManager.instance, so callers test that it exists first.
    /// </summary>
    private static SceneLayerMaskCollection Masks => SceneManager.instance.LayerMasks;

    /// <param name="container">A stage that keeps its camera still passes the camera again; only the model turns then.</param>
    /// <param name="skillView">Flies to the skill view; the ticks wait for <see cref="SetEnableFlag"/>.</param>
    public void Enable(
        SceneObject model, SceneObject camera, SceneObject container, PreviewStyles style, AnimState startState = AnimState.StandIdle,
        bool skillView = false, LivingObjectTypes kind = LivingObjectTypes.Character, bool showPets = false)
    {
        // The kind comes first, as DefaultPreview reads it to choose the bands; layers and effect
        // need the camera, model and style stored there.
        m_curLivingObjType = kind;
        DefaultPreview(model, camera, container, style);
        ChooseLayers(showPets);
        RequestSelectEffect();
        EnableInput(true);
        if (skillView)
        {
            SkillViewPopulateCameraTween();
            return;
        }

        // A tween left on the container would move the pivot away from where it is put next.
        if (!Style.AllowSmoothCameraMovingAtStart && MovesCamera)
            Tweens.StopOn(container);
        PopulateCameraContainer(placePet: !Style.AllowSmoothCameraMovingAtStart);
        PopulateCamera();
        PlayStartAnimation(startState);
        Enabled = true;
        ResetCountdowns();
        ResetPetEmotions();
    }

    public void Disable()
    {
        // Effect, rest pose and skill view need the model or camera, so they are dealt with before
        // both are set to null.
        ClearCharacterSelectEffect();
        EnableInput(false);
        if (PreviewObject.Exists())
            RestActor();
        EndSkillView();
        (PreviewObject, CameraObject, m_IsTouch2Fingers, Enabled) = (null, null, false, false);
        ShowUI();
    }

    /// <summary>Poses the camera for another model; input, ticks and effects stay as they are.</summary>
    public void DefaultPreview(SceneObject model, SceneObject camera, SceneObject container, PreviewStyles style)
    {
        (PreviewObject, CameraObject, CameraContaier, Style) = (model, camera, container, style.Clone());
        if (m_curLivingObjType == LivingObjectTypes.Character && Actor as CharacterObject is var character && character.Exists() && character.CharacterData.Record is { } record)
            TakeBands(record);
        m_RotateXDelta = 0;
        // An empty swipe turns nothing but runs Orbit, which applies the new style's angles and
        // places the camera.
        Swipe(Vector2.Zero);
    }

    public void SetEnableFlag() => Enabled = true;

    public void HideUI() => ForEachMover(static mover => mover.Hide());

    public void ShowUI() => ForEachMover(static mover => mover.Show());

    public void ShowCharacterSelectEffect(bool show)
    {
        if (m_SelectCharEffect.Exists())
            m_SelectCharEffect.Owner.Active = show;
    }

    public void ClearCharacterSelectEffect()
    {
        if (m_SelectCharEffect.Exists() && Actor is var actor && actor.Exists())
            EffectManager.instance.RemoveUsing(m_selectEffectName, m_SelectCharEffect, actor);
        m_SelectCharEffect = null;
    }

    public void OnCharacterSelectEffectCreated(string effectName, Effect? effect, EffectCreateParam param)
    {
        // The effect may arrive after the model was changed or, with PreviewObject null, after
        // Disable; it is then given back.
        if (param.Owner.Exists() && param.Owner.Owner != PreviewObject)
        {
            EffectManager.instance.RemoveUsing(effectName, effect, param.Owner);
            return;
        }

        // The same effect reported again must not be removed.
        if (m_SelectCharEffect != effect)
            ClearCharacterSelectEffect();
        (m_SelectCharEffect, m_selectEffectName) = (effect, effectName);
        ShowCharacterSelectEffect(true);
    }

    public void EachFrame()
    {
        if (!IsRunning())
            return;

        // View width and offset depend on the window. In the skill view placing the camera would
        // break its flight.
        if (m_WindowOfCamera != Canvas.Pixels && !OnSkillPreview)
            PopulateCamera();
        UpdateNeck();
        UpdateRandomEmotion();
        UpdateHideUI();
        UpdateRotate();
    }

    public void EachFixedStep()
    {
        if (IsRunning() && Input.Held(MouseButtons.Left) && Pick(Input.Mouse, out _))
            ShowUI();
    }

    private static void ForEachMover(Action<RectTransformMover> move)
    {
        if (!UIManager.instance.Exists())
            return;

        using var scope = new ListPoolScope<RectTransformMover>(out var movers);
        UIManager.instance.Owner.GetAllBelow(movers);
        movers.ForEach(move);
    }

    private bool IsRunning()
    {
        // Turning Enabled off makes the error appear once, not on every tick.
        if (Enabled && !PreviewObject.Exists())
        {
            Enabled = false;
            Debug.LogError("PreviewController.PreviewObject is null. show breadcrumbs");
        }
        return Enabled;
    }

    private void ChooseLayers(bool showPets)
    {
        if (CameraObject!.Get<Camera>() is var camera && !camera.Exists() || !SceneManager.instance.Exists())
            return;

        // NormalMonster is added for a pet and taken out for a character shown without pets; for
        // other kinds the camera's mask stays as it came.
        if (m_curLivingObjType == LivingObjectTypes.Pet)
            camera.SeenLayers |= Masks.NormalMonster;
        else if (m_curLivingObjType == LivingObjectTypes.Character && !showPets)
            camera.SeenLayers &= ~Masks.NormalMonster;
    }

    private void RequestSelectEffect()
    {
        var name = Style.CharacterSelectEffectName;
        // The and binds before the or: an effect that still exists under the same name is kept,
        // and no second one is requested.
        if (name.Length == 0 || m_SelectCharEffect.Exists() && m_selectEffectName == name)
            return;

        ClearCharacterSelectEffect();
        if (Actor is var actor && actor.Exists())
            EffectManager.instance.CreateEffectAsync(name, actor, PreviewObject, CreateOptions.IgnoreConfig | CreateOptions.EnsureCreation, OnCharacterSelectEffectCreated);
    }

    private void ResetCountdowns()
    {
        ResetRandomEmotionTrigger();
        m_HideUiTrigger = PreviewStyles.HideUITriggerTime;
    }

    private void UpdateHideUI()
    {
        // Below 0 the UI has been hidden already, so HideUI runs once per countdown. Only
        // ResetCountdowns or BlockAutoHideUi starts the next one, not the press tested below.
        if (BlockAutoHideUi || !Style.AllowAutoHideUI || m_HideUiTrigger < 0)
            return;

        if (Input.Pressed(MouseButtons.Left))
            m_HideUiTrigger = PreviewStyles.HideUITriggerTime;
        if ((m_HideUiTrigger -= Clock.Delta) < 0)
            HideUI();
    }
}
