/*
 * Shows the recent and the remembered killers in two lists and lets the player remember, forget or
 * pursue them. OnAwake connects both lists to the shared store and binds UpdateLists to its
 * changes, while the Refresh routine updates countdown, buttons and selection once a second.
 * Clicks on list items arrive through the handlers that UI_RevengeListItem.Connect subscribes.
 * OnClick_Revenge first requests fresh data, and only the reply leads to RequestRevenge.
 */
using System.Collections;
using System.Globalization;
using Engine;

/// <summary>Those who killed the player lately, and those of them whom he remembers. One of these he may pursue.</summary>
public sealed partial class UI_Revenge : PageScreen
{
    private const int SecondsBetweenUpdates = 10;

    /// <summary>
    /// 0 while nothing is selected. OnClick_ListItem accepts only remembered killers, and
    /// UpdateLists clears the number once its killer is no longer remembered.
    /// </summary>
    private long m_SelectedCharacterNumber;

    public enum UIType
    {
        Popup = 0,
        Page = 1,
    }

    public UIType m_uiType = UIType.Page;
    public UI_ScrollViewTemplate recentKillersScrollView;
    public UI_ScrollViewTemplate memorizedKillersScrollView;
    public SceneObject currency;
    public Label cost;
    public Label remainMemory;
    public Button tryRevenge;
    public SceneObject tryRevenge_disable;
    public Button stopRevenge;
    public SceneObject alreadyRevenge;
    public Label tryRefresh_time;
    public SceneObject list_empty;
    public SceneObject revenge_empty;

    private static RevengeInformation Store => UserDataStorage.RevengeInfo.Value;

    private static UIPageController Pages => UIManager.instance.PageController;

    public override void OnAwake()
    {
        // Getters are passed instead of values, so each redraw reads the present store. The recent
        // list has no selection of its own, hence 0.
        Connect(recentKillersScrollView, static () => Store.RecentKillers, static () => 0);
        Connect(memorizedKillersScrollView, static () => Store.MemoryKillers, () => m_SelectedCharacterNumber);
        WhileAlive.Bind(UserDataStorage.RevengeInfo, (_, _) => UpdateLists());
        StartRoutine(Refresh());
    }

    public void OnClick_Refresh() => Store.RequestUpdateIfDirty();

    public void OnClick_Revenge()
    {
        // This also ends the click when nothing is selected and nobody is pursued, as both numbers
        // are then 0.
        if (Store.RevengeTargetCharacterNumber == m_SelectedCharacterNumber)
            return;

        // Where he is decides what the revenge costs, so it is asked anew.
        PacketFlow_PVP.On_SC_RevengeListSummary = RequestRevengeOnSelected;
        // Sent only after the handler is set, so that the reply finds it.
        PacketFlow_PVP.CS_RevengeList(m_SelectedCharacterNumber, true);
    }

    public void OnClick_RevengeStop() => RequestRevengeStop();

    public void OnClick_Close()
    {
        if (m_uiType == UIType.Page)
            Pages.BackTo();
        UIManager.instance.Delete(uiFrame);
    }

    public void OnClick_Back() => Pages.BackTo();

    public void OnClick_ListItem(long characterNumber)
    {
        if (!Store.IsInMemory(characterNumber))
            return;

        m_SelectedCharacterNumber = characterNumber;
        alreadyRevenge.Active = characterNumber == Store.RevengeTargetCharacterNumber;
        // alreadyRevenge has to be set before this call, because SetRevenge reads it to decide
        // whether the price is shown.
        SetRevenge(!alreadyRevenge.Active && CanRevenge(characterNumber, out _));
        memorizedKillersScrollView.UpdateRect(true);
    }

    public void OnClick_ShowInfo(long userNumber, long characterNumber) => PacketFlow_Friend.Send_CS_CharacterPublicInfo(userNumber, characterNumber);

    public void OnClick_AddMemory(long charNo)
    {
        if (Store.MemoryKillers.Count < SC_RevengeInfo.MemorizedMembersCount)
            PacketFlow_PVP.CS_RevengeMemoryAdd(charNo, false);
        else
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_Revenge_100432);
    }

    public void OnClick_RemoveMemory(long characterNumber)
    {
        if (Store.GetKillerInfo(characterNumber) is not { } killer)
            return;

        UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK.Text(), killer.CharacterNickName + TextEnum.UI_Revenge_100433.Text()).OnOK = () =>
        {
            // Deselected without waiting for the reply, so that Refresh does not go on selecting a
            // killer who is about to be forgotten.
            if (characterNumber == m_SelectedCharacterNumber)
                Deselect();
            PacketFlow_PVP.CS_RevengeMemoryRemove(characterNumber, false);
        };
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        // The event is static: a handler left on it would keep the destroyed screen reachable and
        // run on the next reply.
        PacketFlow_PVP.On_SC_RevengeListSummary -= RequestRevengeOnSelected;
    }

    private void Connect(UI_ScrollViewTemplate list, Func<IReadOnlyList<RevengeInformation.KillerID>> killers, Func<long> selected)
    {
        list.SetUpdateRectDelegate((cell, index) =>
        {
            // Cells past the present count are skipped: with 3 killers, index 3 is left alone
            // instead of reading beyond the list.
            if (list.GetSlotByIndexUI<UI_RevengeListItem>(cell) is var item && item.Exists() && index < killers().Count)
                item.UpdateView(Store.GetKillerInfo(killers()[index]), selected());
        });
        list.Initialize();
        // Done once for each item, since a second Connect would add the handlers again and double
        // every click.
        foreach (var item in list.GetItems<UI_RevengeListItem>())
            item!.Connect(this);
        list.Resize(0);
    }

    private void RequestRevengeOnSelected()
    {
        // Removed before asking, because the play screen requests the same list every few seconds
        // and its replies would open the box again.
        PacketFlow_PVP.On_SC_RevengeListSummary -= RequestRevengeOnSelected;
        RequestRevenge(m_SelectedCharacterNumber);
    }

    private void UpdateLists()
    {
        // Whom the hero has killed meanwhile is remembered no longer.
        if (!Store.IsInMemory(m_SelectedCharacterNumber))
            Deselect();
        var (recent, remembered) = (Store.RecentKillers.Count, Store.MemoryKillers.Count);
        list_empty.Active = recent == 0;
        recentKillersScrollView.Resize(recent);
        recentKillersScrollView.UpdateRect(true);
        memorizedKillersScrollView.Resize(remembered);
        memorizedKillersScrollView.UpdateRect(true);
        remainMemory.Text = $"{remembered}/{SC_RevengeInfo.MemorizedMembersCount}";
        Store.RequestUpdateIfDirty();
    }

    private IEnumerator Refresh()
    {
        while (true)
        {
            // Counts down to ten seconds after the last update: 3.4 seconds after it 6.6 remain,
            // shown as 0 minutes and 6 seconds.
            var remaining = (float)(Store.lastUpdateTime.AddSeconds(SecondsBetweenUpdates) - DeviceClock.Now).TotalSeconds;
            if (remaining < 1)
                Store.RequestUpdateIfDirty();
            tryRefresh_time.Text = remaining > 1 ? TextEnum.UI_Revenge_15000185.Text((int)remaining / 60, (int)remaining % 60) : TextEnum.UI_Revenge_15000186.Text();
            // Selecting the same killer again recomputes the buttons, as he may have moved or
            // become the target since.
            OnClick_ListItem(m_SelectedCharacterNumber);
            revenge_empty.Active = Store.RevengeTargetCharacterNumber == 0;
            stopRevenge.Interactable = !revenge_empty.Active;
            yield return Wait.Seconds(1);
        }
    }

    private void Deselect()
    {
        m_SelectedCharacterNumber = 0;
        alreadyRevenge.Active = false;
        SetRevenge(false);
    }

    private void SetRevenge(bool active)
    {
        tryRevenge.Interactable = active;
        tryRevenge_disable.Active = !active;
        cost.Text = Store.revengeCost.cost.ToString("#,0", CultureInfo.InvariantCulture);
        // The price is hidden for a killer who is present, because revenge near by is free.
        currency.Active = m_SelectedCharacterNumber != 0 && !alreadyRevenge.Active && !CharacterManager.instance.GetCharacterObject(m_SelectedCharacterNumber).Exists();
    }
}
