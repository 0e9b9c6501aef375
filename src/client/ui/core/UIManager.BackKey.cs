using Engine;

public sealed partial class UIManager
{
    /// <summary>Nobody has read so soon what has opened, and an Enter was meant for something else.</summary>
    public const double UnreadSeconds = 0.25;

    private static bool IsMovieSceneMode => MovieSceneManager.instance is var movies && movies.Exists() && movies.IsMovieSceneMode;

    private static bool IsInTutorialTalk => TutorialManager.instance is var tutorials && tutorials.Exists() && tutorials.IsTalking;

    private static bool IsSceneReady =>
        !ClientLoading.IsLoading && SceneManager.instance is var scenes && scenes.Exists() && scenes.IsSceneDataLoaded;

    /// <summary>Draws nothing of the world, for screens that cover it, or draws it again. The cards of a box cover it whatever lies below them.</summary>
    public static void HideWorld(bool hide)
    {
        if (SceneManager.instance is var scenes && scenes.Exists() && scenes.CameraSwitch.Exists())
            scenes.CameraSwitch.SetCullingMaskOff(hide || BoxOpenDirector.IsOnStage);
    }

    /// <summary>
    /// Offers the back key to the popups, and to the way out of the game when nobody wants it. A message box or a
    /// cut-scene keeps the player from that.
    /// </summary>
    private void OnBackKey()
    {
        if (EndingBanner.Close() || AccountMenu.Close() || GetLoadedUI<UI_ScreenLock>().Exists() || IsInTutorialTalk)
            return;
        if (!GetLoadedUI<UI_InputMask>().Exists() && FoldPanel(onPlayScreen: false) || GoBackInPopup() || FoldPanel(onPlayScreen: true) || Close<UI_ScreenShotMode>().Exists())
            return;

        // One that has made room comes back with its question.
        using var scope = new ListPoolScope<UIFrame>(out var boxes);
        GetShown(boxes, static frame => !frame.IsAside && frame.UIBase.GetType() == typeof(UI_BMessageBox));
        if (boxes.Count == 0 && !IsMovieSceneMode)
            PlatformZelqo.instance.OnAppQuitEvent();
        else if (boxes.Count > 0 && Owner.GetBelow<UI_GameResult_Popup>().Exists())
            boxes[^1].Leave();
    }

    /// <summary>
    /// Presses the main button of the dialog on top, or of the cards of a box, and goes on in a talk. A quest's reward lies on the
    /// layer of cut-scenes; what lies below a tutorial's mask or talk is out of reach.
    /// </summary>
    private void OnEnterKey()
    {
        if (EndingBanner.TakeEnter() || GetLoadedUI<UI_ScreenLock>().Exists())
            return;

        using var scope = new ListPoolScope<UIPopup>(out var popups);
        Owner.GetAllBelow(popups);
        var isInLesson = IsInTutorialTalk;
        var top = popups.FindLast(popup => isInLesson ? popup is UI_TalkMax : LiesBeforePlayer(popup));

        // On the way to another map only a message lies before the player.
        if (top.Exists() && (top.IsUnread || !IsSceneReady && top is not UI_BMessageBox))
            return;
        if (top.Exists() && top.IsNotice)
            top.OnDownBackButton();
        else if (top.Exists() && top.Owner.GetBelow<DialogButtons>() is var buttons && buttons.Exists())
            buttons.PressMain(isMessageBox: top is UI_BMessageBox);
        else if (!isInLesson && top is not UI_InputMask)
            BoxOpenDirector.GoBack();
    }

    private static bool LiesBeforePlayer(UIPopup popup) => popup is UI_InputMask
        || (popup.uiFrame is var frame && frame.Exists() ? !frame.IsAside && (frame.IsWindow || popup.IsNotice) : popup.IsNotice) && !IsOnHiddenLayer(popup);

    private static bool IsOnPlayScreen(Component panel) =>
        panel.Owner.GetAbove<UIFrame>() is var frame && frame.Exists() && frame.subLayer == UIFrame.SubLayer.GADGET;

    /// <summary>It waits behind a page or a cut-scene, and its turn comes after all that are seen.</summary>
    private static bool IsOnHiddenLayer(UIPopup popup)
    {
        for (var node = popup.Owner; node.Exists(); node = node.Parent)
        {
            if (node.Get<UILayer>() is var layer && layer.Exists() && !IsLayerOn(layer.rectTransform))
                return true;
        }
        return false;
    }

    /// <summary>Neither a page, a cut-scene nor anything that matters more hides it.</summary>
    public static bool IsInView(UIPopup popup) => !IsAside(popup) && !IsOnHiddenLayer(popup);

    /// <summary>Nobody has read it yet.</summary>
    private static bool IsAside(UIPopup popup) => popup.Owner.GetAbove<UIFrame>() is var frame && frame.Exists() && frame.IsAside;

    /// <summary>One that belongs to a page lies over all popups, one of the play screen below them.</summary>
    private bool FoldPanel(bool onPlayScreen)
    {
        if (!IsSceneReady)
            return false;

        using var scope = new ListPoolScope<ISmallPanel>(out var panels);
        Owner.GetAllBelow(panels);
        return panels.FindLast(panel => IsOnPlayScreen((Component)panel) == onPlayScreen && panel.FoldPanel()) is not null;
    }

    /// <summary>
    /// The player closes the game's window. False if he is asked first what becomes of something that he has paid for; when he closes it once more, it goes.
    /// </summary>
    public bool MayClose()
    {
        using var scope = new ListPoolScope<UIPopup>(out var popups);
        Owner.GetAllBelow(popups);
        var undecided = popups.Find(static popup => popup.IsUndecided);
        if (!undecided.Exists() || popups.Exists(static popup => popup is UI_BMessageBox))
            return true;

        using var intent = Intent.User.Resume();
        undecided.OnDownBackButton();
        return !Owner.GetBelow<UI_BMessageBox>().Exists();
    }

    /// <summary>Leaves all pages and windows as the player would, but for what has a deadline.</summary>
    public void GoBackToPlay()
    {
        PageController.BackToFirst();
        using var scope = new ListPoolScope<UIFrame>(out var frames);
        GetShown(frames, static frame => frame.IsWindow && frame.UIBase is not IHasDeadline { HasDeadline: true });
        frames.ForEach(static frame => frame.Leave());
    }

    /// <summary>What the back key does to the topmost popup that uses it; false when there is none.</summary>
    public bool GoBackInPopup()
    {
        if (!IsSceneReady)
            return false;

        var first = Owner.GetBelow<UI_Exit_Popup>() is var exit && exit.Exists() ? exit : (UIPopup?)Owner.GetBelow<UI_GameResult_Popup>();
        if (first.Exists())
        {
            // A question or a refusal over it is what the player sees.
            using var above = new ListPoolScope<UIFrame>(out var frames);
            GetShown(frames, frame => frame.IsWindow && frame.Depth.CompareTo(first.uiFrame.Depth) > 0 && !IsOnHiddenLayer((UIPopup)frame.UIBase));
            frames.Sort(static (left, right) => left.Depth.CompareTo(right.Depth));
            return frames.FindLastIndex(static frame => TakesBackKey((UIPopup)frame.UIBase)) >= 0 || first.OnDownBackButton();
        }

        using var scope = new ListPoolScope<UIPopup>(out var popups);
        Owner.GetAllBelow(popups);
        return Ask(hidden: false) || BoxOpenDirector.GoBack() || Ask(hidden: true);

        bool Ask(bool hidden) => popups.FindLastIndex(popup => popup.Exists() && !IsAside(popup) && IsOnHiddenLayer(popup) == hidden && TakesBackKey(popup)) >= 0;
    }

    /// <summary>A call or a result that came just as the player left something else stays.</summary>
    private static bool TakesBackKey(UIPopup popup) =>
        popup is IHasDeadline { HasDeadline: true } && popup.uiFrame is var frame && frame.Exists() && frame.IsUnread && !frame.IsWanted || popup.OnDownBackButton();
}
