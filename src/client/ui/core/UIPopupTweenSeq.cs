using Engine;

/// <summary>
/// Opens and closes with the tweens of its parts, which a <see cref="TweenUI_Sequence"/> on its object plays. A blurred
/// picture of the scene may lie behind it; then the world itself is not drawn.
/// </summary>
public abstract class UIPopupTweenSeq : UIPopupMoving
{
    public enum BackGroundType
    {
        /// <summary>Nothing behind it but what the template has.</summary>
        Manual = 0,
        BluredScene = 1,
    }

    private bool closeWithoutDelay;
    private bool cullingmaskOff;
    private bool isHoldingBackground;

    public BackGroundType backgroundType;
    [Optional] public Picture? backgroundImage;

    /// <summary>Sways while it is open.</summary>
    public bool useIdleTween;

    protected TweenUI_Sequence? tweenSequence { get; private set; }

    public override void OnAwake() => tweenSequence = Owner.Get<TweenUI_Sequence>();

    public override void Open()
    {
        closeWithoutDelay = false;
        if (!BeginOpening())
            return;

        SetActiveObject(true);
        HoldBackground();
        if (!tweenSequence.Exists())
        {
            OnOpen();
            return;
        }
        tweenSequence.DOOpen().WhenComplete(() =>
        {
            OnOpen();
            if (useIdleTween && opened && !Closed)
                tweenSequence.DOIdle();
        });
    }

    /// <summary>At the end of the tutorial, if one runs.</summary>
    protected void OpenAfterTutorial()
    {
        var tutorials = TutorialManager.instance;
        if (!tutorials.IsDoingTutorial)
        {
            Open();
            return;
        }
        Owner.Active = false;
        WhileAlive.Add(tutorials.OnTutorialsCompleted, OnCompleted);

        void OnCompleted()
        {
            tutorials.OnTutorialsCompleted.Remove(OnCompleted);
            Open();
        }
    }

    public override void Close(float delay)
    {
        if (!BeginClosing())
            return;

        ReleaseBackground();
        PlayClosing(delay);
    }

    /// <summary>Closes in this call.</summary>
    public void CloseImmediate()
    {
        Close();
        if (tweenSequence.Exists() && tweenSequence.IsPlaying)
            tweenSequence.Stop();
    }

    /// <summary>Begins to close now, even when a delayed closing is on its way.</summary>
    public void CloseWithoutDelay()
    {
        if (closeWithoutDelay)
            return;

        closeWithoutDelay = true;
        PlayClosing(0);
    }

    /// <summary>Drops what plays, so that the next opening plays from its beginning.</summary>
    public void PrepareInstantReopen()
    {
        if (tweenSequence.Exists())
            tweenSequence.Sequence?.Stop();
        opened = false;
    }

    /// <summary>The page that it belongs to was shown.</summary>
    public void OnShow()
    {
        if (OpenTweenEnd && !cullingmaskOff)
            HideWorld(true);
    }

    /// <summary>The page that it belongs to was hidden.</summary>
    public void OnHide()
    {
        if (cullingmaskOff)
            HideWorld(false);
    }

    public override void OnStepAside(bool aside)
    {
        if (aside)
            OnHide();
        else
            OnShow();
    }

    protected override void OnOpen()
    {
        if (backgroundType == BackGroundType.BluredScene && Owner.IsLive && !uiFrame.IsAside && UIManager.instance is var screens
            && screens.Exists() && screens.IsOnLayer(uiFrame.uiLayer, uiFrame.subLayer))
        {
            HideWorld(true);
        }
        base.OnOpen();
    }

    protected override void OnClose()
    {
        ReleaseBackground();
        SetActiveObject(false);
        base.OnClose();
    }

    protected override void WhenDestroyed() => ReleaseBackground();

    private void PlayClosing(float delay)
    {
        if (tweenSequence.Exists())
            tweenSequence.DOClose().Delayed(delay).WhenComplete(OnClose);
        else
            OnClose();
    }

    private void HideWorld(bool hide)
    {
        if (backgroundType != BackGroundType.BluredScene)
            return;

        cullingmaskOff = hide;
        UIManager.HideWorld(hide);
    }

    private void HoldBackground()
    {
        if (backgroundType != BackGroundType.BluredScene || !backgroundImage.Exists() || isHoldingBackground)
            return;

        isHoldingBackground = true;
        if (GameAppPrePlay.IsPrePlay)
            GameAppPrePlay.instance.CreateBlurScreenShot(backgroundImage);
        else
            UIManager.instance.CreateBlurScreenShot(backgroundImage);
    }

    private void ReleaseBackground()
    {
        if (cullingmaskOff)
            HideWorld(false);
        if (!isHoldingBackground)
            return;

        isHoldingBackground = false;
        if (GameAppPrePlay.IsPrePlay)
            GameAppPrePlay.instance.ReleaseBlurScreenShot();
        else if (UIManager.instance.Exists())
            UIManager.instance.ReleaseBlurScreenShot();
    }
}
