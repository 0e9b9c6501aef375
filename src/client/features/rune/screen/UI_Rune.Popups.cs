/*
 * Shows and closes the detail popups: two for runes, one for other items and a summary of the worn
 * set. ShowRunePopupDetailUI fills a rune popup, sets the state to RuneInformation and lets
 * UpdateRuneDetailPopupUI work out the comparison. Rune and item popups are made at first need and
 * reused while they exist, whereas the set summary is destroyed on closing and built anew. The
 * buttons of a rune popup lead to the handlers added in CreateRunePopup, and closing one comes
 * back through runePopup_Closed, which derives the state from what is still open.
 */
using Engine;
using ComparisonTypes = UI_RunePopupDetail.ComparisonTypes;
using Slot = Equipment_Rune.Slot;

// One or two runes in detail: the right popup lies over the bag, the left one over the relic.
public sealed partial class UI_Rune
{
    public enum RunePopupDetailUIType
    {
        Left = 0,
        Right = 1,
    }

    private UI_RunePopupDetail? m_RunePopupLeft, m_RunePopupRight;
    private UI_RuneDetailInfo? m_RuneDetailInfo;
    private UI_ItemInfo_Popup? m_ItemPopup;

    public SceneObject m_PanelRunePopupLeft, m_PanelRunePopupRight;
    public UI_RunePopupDetail m_PrefabRunePopup;
    public UI_ItemInfo_Popup m_PrefabItemPopup;
    public UI_RuneDetailInfo m_PrefabRuneDetailInfo;

    /// <summary>
    /// A popup may be missing altogether or exist but be hidden, so both have to be tested.
    /// </summary>
    private static bool IsShown(UI_RunePopupDetail? popup) => popup.Exists() && popup.Owner.Active;

    private bool IsActiveRunePopupLeft() => IsShown(m_RunePopupLeft);

    private bool IsActiveRunePopupRight() => IsShown(m_RunePopupRight);

    /// <summary>
    /// The comparison arguments are a starting point: UpdateRuneDetailPopupUI replaces the target
    /// on the left in every case, and on the right unless the type is None.
    /// </summary>
    private void ShowRunePopupDetailUI(RunePopupDetailUIType uiType, InvenItemClient rune, ComparisonTypes comparisonType, InvenItemClient? comparisonTarget)
    {
        // A reference to the field, so that a popup created below is kept in it for the next time.
        ref var popup = ref uiType == RunePopupDetailUIType.Left ? ref m_RunePopupLeft : ref m_RunePopupRight;
        if (!popup.Exists())
            popup = CreateRunePopup(uiType);
        popup.SetActiveObject(true);
        (popup.DataSourceRelic, popup.DataSource) = (Relic, rune);
        (popup.CurrentComparisonType, popup.ComparisonTarget) = (comparisonType, comparisonTarget);
        // The popup has to be active and filled by now, because UpdateRuneDetailPopupUI passes
        // over one that is hidden.
        SetState(States.RuneInformation);
        UpdateRuneDetailPopupUI();
    }

    /// <summary>
    /// Handlers are added here, once per popup, and not on each showing, or a click would run them
    /// several times.
    /// </summary>
    private UI_RunePopupDetail CreateRunePopup(RunePopupDetailUIType uiType)
    {
        var popup = m_PrefabRunePopup.ShowCopy(uiType == RunePopupDetailUIType.Left ? m_PanelRunePopupLeft : m_PanelRunePopupRight);
        popup.OnClosed.Add(runePopup_Closed);
        popup.OnClickCompare.Add(OnClickCompareButton);
        popup.OnClickPutOn.Add(runePopup_ClickPutOn);
        popup.OnClickPutOff.Add(runePopup_ClickPutOff);
        popup.OnClickSell.Add(runePopup_ClickSell);
        popup.OnClickReinforceInit.Add(runePopup_ClickReinforceInit);
        popup.OnClickBonusHelp.Add(ShowBonusHelp);
        popup.OnClickReinforce.Add((_, rune) => OpenDevelopment(States.DevReinforce, rune));
        popup.OnClickUpgrade.Add((_, rune) => OpenDevelopment(States.DevUpgrade, rune));
        popup.OnClickCompound.Add((_, rune) => OpenDevelopment(States.DevCompose, rune));
        popup.OnClickDecompose.Add((_, rune) => OpenDevelopment(States.DevDecompose, rune));
        // Comparing moves a rune to the left popup, so a rune already there has no use for the
        // button.
        if (uiType == RunePopupDetailUIType.Left)
            popup.HideCompareButton();
        return popup;
    }

    /// <summary>
    /// Leaves m_State and the set summary alone; the caller has to see to them.
    /// </summary>
    private void CloseAllRunePopupDetailUI()
    {
        foreach (var popup in (ReadOnlySpan<UI_RunePopupDetail?>)[m_RunePopupLeft, m_RunePopupRight])
            popup.ShowIf(false);
        m_ItemPopup.ShowIf(false);
    }

    private void runePopup_Closed(UI_RunePopupDetail popup)
    {
        // In development the state must stay as it is, since None would end the development.
        // Otherwise the popup that remains is compared afresh first, and the state stays
        // RuneInformation as long as one of the two is open.
        if (!IsDeveloping)
        {
            UpdateRuneDetailPopupUI();
            SetState(IsActiveRunePopupLeft() || IsActiveRunePopupRight() ? States.RuneInformation : States.None);
        }
        // Comes after the state is set, because the list does not refresh in PutOn.
        UpdateView_Inventory();
    }

    /// <summary>The rune goes to the left, which frees the bag to choose another.</summary>
    private void OnClickCompareButton(UI_RunePopupDetail sender, InvenItemClient rune)
    {
        // Hidden first, so that the left popup does not take the same rune as its own comparison
        // target. The next rune tapped in the bag opens on the right and is compared with the left
        // one.
        m_RunePopupRight.ShowIf(false);
        ShowRunePopupDetailUI(RunePopupDetailUIType.Left, rune, ComparisonTypes.Target, null);
        UpdateView_Inventory();
    }

    /// <summary>
    /// Uses the panel of the right rune popup but leaves the state unchanged, so the bag goes on as
    /// before.
    /// </summary>
    private void ShowItemPopup(InvenItemClient item)
    {
        if (!m_ItemPopup.Exists())
        {
            m_ItemPopup = m_PrefabItemPopup.ShowCopy(m_PanelRunePopupRight);
            m_ItemPopup.OnRequestClosing.Add(static popup => popup.SetActiveObject(false));
        }
        m_ItemPopup.SetActiveObject(true);
        m_ItemPopup.UpdateView(item, showFunctionButtons: false, isForPictorial: false, isShowDescription: false);
    }

    /// <summary>
    /// Works as a toggle: a second press closes the summary.
    /// </summary>
    private void btnSet_Click()
    {
        LatePresses.TakeAsOne();
        if (m_RuneDetailInfo.Exists())
        {
            CloseRuneDetailInfoUI();
            return;
        }

        // If several sets are found, the first is shown; with none, set is null.
        var (stats, set) = (new StatusCollection(), Runes.GetRuneSets(RelicPage, Worn).FirstOrDefault());
        // Goes through the slot numbers from 0 up to but not including Slot.Max on the current
        // page, and OfType drops the empty ones.
        var runes = Enumerable.Range(0, (int)Slot.Max).Select(slot => Worn[RelicPage, (Slot)slot]).OfType<InvenItemClient>().ToList();
        foreach (var rune in runes)
            StatusDataTable.AddStats(stats, rune);
        m_RuneDetailInfo = m_PrefabRuneDetailInfo.ShowCopy(m_PanelRunePopupRight);
        m_RuneDetailInfo.SetDataSource(stats, set, runes.Count(rune => rune.itemData.refSetItemIndex == set?.Index));
        m_RuneDetailInfo.OnClosed.Add(CloseRuneDetailInfoUI);
    }

    /// <summary>
    /// Called from the button, the summary's own closing and changes of state or relic, so it has
    /// to bear being called with nothing open. The null lets btnSet_Click build a new one.
    /// </summary>
    private void CloseRuneDetailInfoUI()
    {
        if (m_RuneDetailInfo.Exists())
            m_RuneDetailInfo.Owner.Destroy();
        m_RuneDetailInfo = null;
    }

    private void ShowBonusHelp() =>
        UI_BMessageBox_Help.Show(TextEnum.UI_RuneDevelopment_100444.Text(), TextEnum.UI_Rune_100440.Text(), Align.Center, useSign: false);
}
