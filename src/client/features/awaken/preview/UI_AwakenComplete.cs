/*
 * Presents a finished awakening over the preview page and leads the player back from it.
 * Co_AwakenComplete takes over the page's previous and exit events, hides the top bar and the
 * alarm, and holds the close button back through m_Awakening until the cut scene time is over.
 * Closing then goes through the top bar's previous button; the two event handlers restore what was
 * hidden and move the page controller back.
 */
using System.Collections;
using Engine;

/// <summary>Over the preview of the class just reached: the old and the new class, and what the awakening opens and gives.</summary>
public sealed class UI_AwakenComplete : UIPopup, INotice
{
    private const float DEFAULT_CUT_SCENE_TIME = 4.5f;
    private const string EmblemSuffix = "_BASE_Common";

    /// <summary>It cannot be closed yet.</summary>
    private bool m_Awakening;

    public AwakenClassView m_PrevClass, m_NextClass;
    public AwakenGainsView m_Gains;
    public Button m_CloseButton;

    private static UI_GameSystemTopBar TopBar => UIManager.instance.uiGameSystemTopBar;

    /// <summary>It waits for the end of the presentation.</summary>
    private static UI_Alarm_GetSpecializeSkill? SpecializationAlarm => UIManager.instance.GetLoadedUI<UI_Alarm_GetSpecializeSkill>();

    public override void OnAwake() => UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);

    public IEnumerator Co_AwakenComplete(UIPage_AwakenCharacter_Preview pageAwakeCharPreview, int prevCharacterIndex, int nextCharacterIndex)
    {
        var classes = CharacterDataTable.instance;
        // All three rows are looked up before anything is changed, so missing data ends the
        // routine with the page and the top bar untouched.
        if (classes.GetItemFromPool(prevCharacterIndex) is not { } previous || classes.GetItemFromPool(nextCharacterIndex) is not { } next
            || CharacterAwakenDataTable.instance.GetItemFromPool(nextCharacterIndex) is not { } row)
            yield break;

        m_Awakening = true;
        (pageAwakeCharPreview.OnPrevEvent, pageAwakeCharPreview.OnExitEvent) = (OnAwakenCharacterPrevEvent, OnAwakenCharacterExitEvent);
        pageAwakeCharPreview.AddLoadedUI(this);
        TopBar.Hide();
        SpecializationAlarm.ShowIf(false);
        m_CloseButton.ShowIf(false);
        m_PrevClass.Show(previous, previous.IconClassEmblem + EmblemSuffix);
        m_NextClass.Show(next, next.IconClassEmblem + EmblemSuffix);
        m_Gains.Show(row);

        yield return Wait.Seconds(ClientConfigDataTable.instance.FindFloatValue(ClientConfigData.Keys.AwakenCompletionCutSceneTime, DEFAULT_CUT_SCENE_TIME));
        m_CloseButton.ShowIf(true);
        m_Awakening = false;
    }

    public void OnClickCloseButton() => OnDownBackButton();

    public override bool OnDownBackButton()
    {
        // Returns true in both cases, but does nothing else while the presentation runs.
        if (m_Awakening)
            return true;

        TopBar.Show();
        TopBar.OnClickPrevButton();
        return true;
    }

    public void OnAwakenCharacterPrevEvent()
    {
        if (m_Awakening)
            return;

        Leave();
        UIManager.instance.PageController.BackTo();
    }

    public void OnAwakenCharacterExitEvent()
    {
        Leave();
        UIManager.instance.PageController.BackToFirst();
    }

    /// <summary>
    /// Takes back the registration made in OnAwake.
    /// </summary>
    protected override void WhenDestroyed() => UserDataStorage.LinkToContentsInfo.Value.RemoveDeletePopupList(this);

    /// <summary>
    /// Undoes the hiding done in Co_AwakenComplete, and turns gestures on again because a
    /// demonstration in the preview behind may have turned them off.
    /// </summary>
    private void Leave()
    {
        Close();
        Gestures.Enabled = true;
        TopBar.Show();
        SpecializationAlarm.ShowIf(true);
    }
}
