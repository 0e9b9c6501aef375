/*
 * Runs the script events that hold a tutorial up: talks, confirmations, scene changes, masks,
 * cut-scenes, notices, and screens that open or close. Each routine prepares its window or
 * subscription, then yields to CoWait with a reason and a test for the end. CoWait returns when
 * the test passes but also when the tutorial is over, so code after it can't assume that the
 * player has finished. Windows and handlers are therefore removed in finally blocks. A refusal is
 * merged into arg.Cancel, which keeps an earlier cancel.
 */
using System.Collections;
using Engine;
using WaitReasons = TutorialData.TutorialWaitReasons;

// Events that wait for the player or for the game. Whatever ends them, they leave no window behind.
public sealed partial class TutorialManager
{
    private const float MaskSoundDelay = 0.5f;

    /// <summary>The player reads a talk of the tutorial. Escape would close the screens behind it.</summary>
    public bool IsTalking => WaitReason == WaitReasons.TutorialEventSay;

    /// <summary>The hero stands still for it, or the player reads or has but one control, so he cannot fend for himself.</summary>
    public bool HoldsPlayer => m_HasStoppedQuest || WaitReason is WaitReasons.TutorialEventSay or WaitReasons.TutorialEventInputMask;

    /// <summary>
    /// Events hold one value per realm side by side: a player of Tarsk reads index 0, others index
    /// 1.
    /// </summary>
    private static int RealmPart => IsOfTarsk ? 0 : 1;

    /// <summary>
    /// Only chooses the routine, and does so at the call. A missing row or window becomes a pause
    /// of 0, so the caller has a routine to run in any case.
    /// </summary>
    private IEnumerator CoSay(TutorialEventData eventData, TutorialEventArgs arg)
    {
        if (EventSayDataTable.instance.Get(eventData[RealmPart].ToInt32()) is not { } row)
            return CoPause(0);
        if (row.SayType == EventSayData.SAY_TYPE.MOVIESCENE)
            return CoPlayCinema(row.MovieSceneIndexFromSayParam, arg);
        return EventSayManager.instance.GetEventSayUI(row) is var window && window.Exists() ? CoTalk(window, row, arg) : CoPause(0);
    }

    private IEnumerator CoTalk(UI_EventSay window, EventSayData row, TutorialEventArgs arg)
    {
        var (screens, isClosed) = (UIManager.instance, false);
        XAction.Func onClosed = () => isClosed = true;
        EventSayManager.instance.ClearEventSay();
        screens.SetLayer(window.uiFrame, UIFrame.Layer.Tutorial, UIFrame.SubLayer.NONE);
        screens.UpdateSibling(window.uiFrame);
        window.Open();
        window.SetData(row);
        window.OnCloseEvent.Add(onClosed);
        try
        {
            // A line of the other size goes on in its own window.
            yield return CoWait(arg, WaitReasons.TutorialEventSay, () => (isClosed || !window.Exists()) && !EventSayManager.instance.IsShowEventSay);
        }
        finally
        {
            if (window.Exists())
            {
                window.OnCloseEvent.Remove(onClosed);
                // Still open here means that the wait ended without the player, so the window is
                // hidden by hand. The handler is already off by then.
                if (!isClosed)
                {
                    window.Init();
                    window.Hide();
                    window.PrepareInstantReopen();
                }
                screens.SetLayer(window.uiFrame);
                screens.UpdateSibling(window.uiFrame);
            }
        }
    }

    private IEnumerator CoConfirm(TutorialEventData eventData, TutorialEventArgs arg)
    {
        DialogResults? answer = null;
        var box = UI_BMessageBox.ShowOkCancel(eventData[0], eventData[1]);
        box.OnClosing.Add(args => answer = args.Result);
        try
        {
            yield return CoWait(arg, WaitReasons.TutorialEventConfirmPopup, () => answer is not null || !box.Exists());
            // The answer is still null if the box vanished or the tutorial ended first, and that
            // cancels just as a refusal does.
            arg.Cancel |= answer != DialogResults.Ok;
        }
        finally
        {
            Delete(box);
        }
    }

    /// <summary>Back to the field where the character was last. The load ends this tutorial; one that is tied to it goes on there.</summary>
    private IEnumerator CoMoveScene(TutorialEventArgs arg)
    {
        var isLoaded = false;
        XAction<SceneData>.Func onLoaded = _ => isLoaded = true;
        // Subscribed before the load is asked for, so that its end can't be missed.
        SceneManager.instance.OnSceneLoaded.Add(onLoaded);
        try
        {
            GameApp.LoadFieldBySceneID(UserDataStorage.AccountInfo.Value.LastMapIndex, E_FIELD_JOIN_TYPE.REALM);
            yield return CoWait(arg, WaitReasons.TutorialEventMovieScene, () => isLoaded);
        }
        finally
        {
            // The manager itself may be gone by the time this runs.
            if (SceneManager.instance is var scenes && scenes.Exists())
                scenes.OnSceneLoaded.Remove(onLoaded);
        }
    }

    private IEnumerator CoInputMask(TutorialEventData eventData, TutorialEventArgs arg)
    {
        var rows = Table.GetTutorialEventInputMaskItemsFromPool(eventData[RealmPart].ToInt32());
        if (rows.Count == 0)
            yield break;

        // The player may have opened a page just before. He closes it when he has done with it. Two masks would hide each other's control.
        yield return CoWait(arg, WaitReasons.BoxOpenDirector, () => (OpeningQueue.IsAtPlay || !rows.Exists(IsOnPlayScreen))
            && !Model.DoingIndices.Values.Any(static run => run.WaitReason == WaitReasons.TutorialEventInputMask));
        // The wait above also returns when the tutorial is over, and then no mask may open.
        if (IsOver(arg))
            yield break;

        // The sound is at index 2 or 3 depending on the realm, so four values are needed.
        if (eventData.ValueArray.Length > 3)
            PlaySound(eventData[2 + RealmPart], MaskSoundDelay);

        var mask = UIManager.instance.New<UI_InputMask>();
        // Null while the mask is open, false when it closed normally, true when it was skipped.
        // Only true cancels; a mask that vanished does not, unlike the box in CoConfirm.
        bool? isSkipped = null;
        mask.OnClosed.Add(args => isSkipped = args.Cancel);
        try
        {
            mask.ShowMask(rows);
            yield return CoWait(arg, WaitReasons.TutorialEventInputMask, () => isSkipped is not null || !mask.Exists());
            arg.Cancel |= isSkipped == true;
        }
        finally
        {
            Delete(mask);
            StopLastSound();
        }
    }

    /// <summary>
    /// A target that no control has registered counts as not on the play screen, so the mask
    /// doesn't wait for that screen. Of several controls with one name, a single one there is
    /// enough.
    /// </summary>
    private bool IsOnPlayScreen(TutorialEventInputMaskData row) => InputMaskTargets.TryGetValue(row.Target, out var controls)
        && controls.Exists(static control => control.Owner.IsIn(UIManager.instance.GetLayer(UIFrame.Layer.USER, UIFrame.SubLayer.GADGET).Owner));

    /// <summary>Goes on at once when the cut-scene does not play, as one that was seen in this scene.</summary>
    private IEnumerator CoPlayCinema(int index, TutorialEventArgs arg)
    {
        var movies = MovieSceneManager.instance;
        if (movies.PlayMoveScene(index, MovieSceneManager.PlayMode.StopAndPlay))
            yield return CoWait(arg, WaitReasons.TutorialEventPlayCinema, () => !movies.IsPlaying);
    }

    private IEnumerator CoShowContentsOpen(TutorialEventData eventData, TutorialEventArgs arg)
    {
        var notice = UIManager.instance.New<UI_ContentsOpen_Message>();
        notice.UpdateView(eventData[0], eventData[1], eventData[2], eventData[3] == "1");
        notice.Play();
        try
        {
            // The notice goes away by itself, so this wait doesn't give the player his turn.
            yield return CoWait(arg, WaitReasons.TutorialEventContentsOpenPopup, () => !notice.Exists(), isPlayersTurn: false);
        }
        finally
        {
            Delete(notice);
        }
    }

    private IEnumerator CoWaitForOpening(string screen, TutorialEventArgs arg)
    {
        var isOpened = false;
        // Once true it stays true, whatever opens afterwards. A screen that was open before this
        // point doesn't count; it has to open again.
        XAction<string>.Func onOpened = name => isOpened |= name == screen;
        UIManager.instance.OnOpenUi.Add(onOpened);
        try
        {
            yield return CoWait(arg, WaitReasons.TutorialEventWaitUIOpenTrigger, () => isOpened);
        }
        finally
        {
            if (UIManager.instance is var screens && screens.Exists())
                screens.OnOpenUi.Remove(onOpened);
        }
    }

    private IEnumerator CoWaitForClosing(string[] names, TutorialEventArgs arg)
    {
        // An unseen tutorial or one marked for removal stops waiting at once. Otherwise all three
        // must hold: no box opening runs, no cut-scene is awaited and none of the named screens is
        // open.
        yield return CoWait(arg, WaitReasons.TutorialEventHasOpenUI, () => IsUnseen || m_RemoveIndicesAtDoing.Contains(arg.TutorialIndex)
            || !BoxOpenDirector.IsRunning && !MovieSceneManager.instance.WaitMovieScene && !names.Any(IsScreenOpen));
        // Remove tells whether the index was marked and clears the mark in the same step. A
        // tutorial that is merely unseen is not cancelled here.
        arg.Cancel |= m_RemoveIndicesAtDoing.Remove(arg.TutorialIndex);
    }

    /// <summary>
    /// A screen that still exists but is not live counts as closed.
    /// </summary>
    private static bool IsScreenOpen(string name) => UIManager.instance.Owner.FindBelow(name) is var screen && screen.Exists() && screen.IsLive;

    /// <summary>
    /// Does nothing if the screen has already gone or the manager has, so the finally blocks can
    /// call it however the wait ended.
    /// </summary>
    private static void Delete(UIBase screen)
    {
        if (screen.Exists() && UIManager.instance is var screens && screens.Exists())
            screens.Delete(screen.uiFrame);
    }
}
