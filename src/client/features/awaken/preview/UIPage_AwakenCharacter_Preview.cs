/*
 * Runs the stage on which an awakening class is previewed: it creates the figure of the chosen
 * class, places it, installs the camera moves of its class tree and moves the other figures away.
 * Opening loads the screen first; OnLoadCompleted then finishes the opening, enters the stage and
 * introduces the class. Later changes go through AwakenPreviewCharacterIndex, which swaps the
 * figure and introduces the new class unless a demonstration is running. The figures live in a
 * static Model shared with the screen, which is renewed at each opening. EnterStage and LeaveStage
 * form a pair guarded by m_isStaged.
 */
using System.Numerics;
using Engine;

/// <summary>A stage on which the classes of the player's tree show themselves, and on which an awakening is celebrated.</summary>
public sealed class UIPage_AwakenCharacter_Preview : UIPage_Figure
{
    public const int INVALID_CHARACTER_INDEX = -1;
    private const string CameraControllerPath = "Effect/Controller/CameraAwakenPreview_";

    private static readonly Vector3 Offstage = new(-1500, -1000, 1000);
    private static Model? m_Model;

    /// <summary>
    /// The first is the class tree whose camera moves are installed, so that a change within one
    /// tree does not load them again.
    /// </summary>
    private int m_CachedRootCharacterIndex = INVALID_CHARACTER_INDEX, m_AwakenPreviewCharacterIndex = INVALID_CHARACTER_INDEX;
    private bool m_isStaged;

    /// <summary>The class to show when the page next opens.</summary>
    public static int s_ReservedAwakenPreviewCharacterIndex { get; set; } = INVALID_CHARACTER_INDEX;

    public static Model Model => m_Model ??= new();

    /// <summary>Raised once; its listeners are forgotten then.</summary>
    public event Action? OnAwakenCharPreviewLoadCompletedEvent;

    public override bool ApplyMenuSoundPreset => false;

    /// <summary>
    /// BringOn replaces it for each class, so that method must run before the style is handed to
    /// the preview system.
    /// </summary>
    public PreviewStyles Style { get; private set; } = new();

    public UI_AwakenCharacter_Preview? AwakenCharacterPreviewUI { get; private set; }

    public CharacterObject? AwakenPreviewCharacterObject => Model.GetCharacterObject(AwakenPreviewCharacterIndex, Model.NoCharacter);

    /// <summary>The class on the stage, at first the player's. It does not change during a demonstration.</summary>
    public int AwakenPreviewCharacterIndex
    {
        // The first read with no class set stores the player's class; as long as there is no
        // player it returns INVALID_CHARACTER_INDEX and tries again next time.
        get => m_AwakenPreviewCharacterIndex == INVALID_CHARACTER_INDEX && CharacterManager.instance.Player is var player && player.Exists()
            ? m_AwakenPreviewCharacterIndex = player.CharacterData.CharacterTableIndex
            : m_AwakenPreviewCharacterIndex;
        set
        {
            // Choosing the shown class again must not restart its introduction, and a swap during
            // a demonstration would take away the figure that performs it.
            if (value == m_AwakenPreviewCharacterIndex || AwakenCharacterPreviewUI.Exists() && AwakenCharacterPreviewUI.IsOnSkillAnimation)
                return;

            m_AwakenPreviewCharacterIndex = value;
            ShowFigure();
            Introduce();
        }
    }

    protected override SceneObject? Backdrop => SceneManager.instance.PrefabAwakenBackground;

    private static Animator? CameraAnimator => CameraController.instance is var camera && camera.Exists() ? camera.PreviewCameraAnimator : null;

    public static void HideCharacterObjects(int exceptCharacterIndex)
    {
        foreach (var figure in Model.GetExcludeCharacterObjects(exceptCharacterIndex, Model.NoCharacter))
        {
            if (figure.Exists())
                figure.Owner.Position = Offstage;
        }
    }

    public override TextEnum GetTitleTextKey() => TextEnum.AWAKEN_SYSTEM_MSG_01;

    public void EnablePreviewCharacter(bool enable)
    {
        HideCharacterObjects(enable ? AwakenPreviewCharacterIndex : INVALID_CHARACTER_INDEX);
        if (enable)
            BringOn(AwakenPreviewCharacterIndex);
        // Puts the object that carries the camera animator back to its origin, on entering and on
        // leaving alike, so that no offset of an earlier move remains.
        if (CameraAnimator is var animator && animator.Exists())
            (animator.Owner.LocalPosition, animator.Owner.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }

    protected override void OnOpen()
    {
        // The player may have changed the language since he last saw the classes.
        m_Model = null;
        // base.OnOpen is not called here but in OnLoadCompleted, so that the page's own opening
        // waits for the screen.
        LoadUILocked<UI_AwakenCharacter_Preview>(ScreenLockKeys.OPEN_AWAKEN_PREVIEW, OnLoadCompleted);
    }

    protected override void OnShow()
    {
        base.OnShow();
        EnterStage();
    }

    protected override void OnClose()
    {
        base.OnClose();

        // The figures listen to the player's keys, so they cannot stay.
        Model.GetExcludeCharacterObjects(INVALID_CHARACTER_INDEX, Model.NoCharacter).ForEach(DestroyFigure);
    }

    protected override void LeaveStage()
    {
        if (!m_isStaged)
            return;

        (m_isStaged, m_CachedRootCharacterIndex) = (false, INVALID_CHARACTER_INDEX);
        // Forgetting the root above goes with this: an animator without its machine needs a new
        // installation, and InstallCameraMoves would skip a tree that it still held as cached.
        if (CameraAnimator is var animator && animator.Exists())
            animator.Machine = null;
        EnablePreviewCharacter(false);
        base.LeaveStage();
        if (AwakenCharacterPreviewUI.Exists())
            AwakenCharacterPreviewUI.ResetSkillCooltimeUI();
    }

    private void OnLoadCompleted(string path, UIBase screen)
    {
        base.OnOpen();
        // The reservation is written to the field, not the property, because the setter would show
        // the figure before the screen is ready. It is used once and cleared.
        if (s_ReservedAwakenPreviewCharacterIndex != INVALID_CHARACTER_INDEX)
            (m_AwakenPreviewCharacterIndex, s_ReservedAwakenPreviewCharacterIndex) = (s_ReservedAwakenPreviewCharacterIndex, INVALID_CHARACTER_INDEX);
        AwakenCharacterPreviewUI = screen as UI_AwakenCharacter_Preview;
        if (!AwakenCharacterPreviewUI.Exists())
            return;

        AwakenCharacterPreviewUI.SetActiveObject(true);
        // The order matters: Init gives the screen its page, EnterStage creates the figure, and
        // Introduce reads the class data from that figure.
        AwakenCharacterPreviewUI.Init(this);
        EnterStage();
        Introduce();
        (var listeners, OnAwakenCharPreviewLoadCompletedEvent) = (OnAwakenCharPreviewLoadCompletedEvent, null);
        listeners?.Invoke();
    }

    private void EnterStage()
    {
        m_isStaged = true;
        SetStage();
        ShowFigure();
    }

    private void ShowFigure()
    {
        EnablePreviewCharacter(true);
        EnablePreviewSystem(true, Style, AwakenPreviewCharacterObject is var figure && figure.Exists() ? figure.Owner : null);
    }

    private void Introduce()
    {
        if (AwakenCharacterPreviewUI is var screen && !screen.Exists())
            return;

        screen.UpdateSkillDesc(UI_AwakenCharacter_Preview.DisplaySkillType.Active, UI_AwakenCharacter_Preview.INVALID_BUTTON_INDEX);
        screen.StopAllSoundFromCharacter(AwakenPreviewCharacterIndex);
        screen.ResetSkillCooltimeUI();
        screen.SelectCharacter(AwakenPreviewCharacterIndex, playSelectAnimation: true);
    }

    private void BringOn(int characterIndex)
    {
        // The figure has to exist in the Model before AwakenPreviewCharacterObject can find it
        // below.
        Model.CreatePreviewCharacterFromIndex(characterIndex, isAwakenPreview: true);
        Style = UIManager.instance.GetAwakenCharPreviewStyle(characterIndex);
        if (AwakenPreviewCharacterObject is var figure && !figure.Exists())
            return;

        PlaceFigure(figure);
        AwakenPreviewController.Rest(figure);
        figure.Controllers.AnimationController.SetAnimaionTrigger(AnimationController.AnimationTriggerTypes.StandIdleTrigger);
        figure.Controllers.EffectController.StopAll();
        EffectManager.instance.StopAllCreateEffectWithDelay(figure);
        figure.CreatePersistentEffect();
        InstallCameraMoves(CharacterDataTable.instance.GetRootCharacterIndex(characterIndex));
    }

    private void InstallCameraMoves(int root)
    {
        if (root == m_CachedRootCharacterIndex || CharacterDataTable.instance.GetItemFromPool(root) is not { } record)
            return;

        // The root is remembered only when both the moves and the animator were found, so a failed
        // attempt is repeated with the next figure.
        if (GameResourceManager.instance.Load<StateMachine>(CameraControllerPath + record.PrefabFileName) is var moves && moves.Exists() && CameraAnimator is var animator && animator.Exists())
            (animator.Machine, m_CachedRootCharacterIndex) = (moves, root);
    }
}
