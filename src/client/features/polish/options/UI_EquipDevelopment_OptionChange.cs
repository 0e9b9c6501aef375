/*
 * Panel that lists the main item's random options and asks for a redraw of the unlocked ones. Its
 * state lives in the shared ItemGrowInfo_OptionChange, from which each refresh rebuilds the rows
 * and the lock count. A confirmed click only sends the request; the panel is redrawn when
 * OnItemRandomOptionChange is raised.
 */
using Engine;

/// <summary>Lists an item's random options with their locks, and draws the unlocked ones anew.</summary>
public sealed class UI_EquipDevelopment_OptionChange : UI_EquipDevelopment_Base<ItemGrowInfo_OptionChange>
{
    public SceneObject m_EmptyNotice;
    public Label m_OptionCount;
    public UI_ScrollViewTemplate m_ItemOptionsScrollView;
    public UI_OptionChangePrice m_Price;

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.ItemOptionChange;

    public void OnItemOptionLock() => Refresh_Develop();

    public void OnClickShowAvailableOptions(int index)
    {
        // The row number can differ from the slot, so the slot is looked up by option. With
        // options 11, 12 and 13 and 12 missing from the pool, row 1 is option 13 in slot 2.
        if (GetGrowInfo.MainItem is { } main && GetGrowInfo.CurrentOptions().ElementAtOrDefault(index) is { } row)
            UIManager.instance.GetOrNew<UI_OptionChangeInfo_Popup>().Init(main.itemData, main.level, main.options.IndexOf((uint)row.OptionIndex), row.OptionIndex);
    }

    protected override void OnAwake() => m_ItemOptionsScrollView.SetOnClickSlot((index, _) => OnClickShowAvailableOptions(index));

    protected override void AddEvent()
    {
        PacketFlow_Item.OnItemRandomOptionChange.Add(OnItemOptionChangeComplete);
        GetGrowInfo.OnMainItemRemoved.Add(OnMainItemRemoved);
        // Called once by hand, so the panel starts without locks and with a fresh list even if the
        // item went away while nobody listened.
        OnMainItemRemoved();
    }

    protected override void RemoveEvent()
    {
        PacketFlow_Item.OnItemRandomOptionChange.Remove(OnItemOptionChangeComplete);
        GetGrowInfo.OnMainItemRemoved.Remove(OnMainItemRemoved);
    }

    /// <summary>
    /// Locks are bare option indices, so old ones would also lock equal options on the new item.
    /// </summary>
    protected override void SetMain_Success() => GetGrowInfo.ClearOptionLock();

    protected override void Refresh_Develop()
    {
        base.Refresh_Develop();
        m_EmptyNotice.Active = GetGrowInfo.MainItem is null;
        m_OptionCount.Text = $"{GetGrowInfo.GetLockOptionList().Count}/{GetGrowInfo.RandomOptionCount}";
        m_ItemOptionsScrollView.SetData(GetGrowInfo.CurrentOptions());
    }

    protected override void Refresh_Cost()
    {
        ShowButton(GetGrowInfo.CanGrow);
        m_Price.UpdateView(GetGrowInfo);
    }

    protected override void Refresh_Held() => Refresh_Cost();

    protected override void OnClickProcess_Impl()
    {
        if (GetGrowInfo.HasEnoughTicket)
            UI_BMessageBox.ShowOkCancel(TextEnum.OPTION_CHANGE_Msg).OnOK = ProcessOptionChange;
        else
            UI_BMessageBox.Show(TextEnum.OPTION_CHANGE_FailMsg);
    }

    private void ProcessOptionChange() => GetGrowInfo.RequestChange();

    private void OnItemOptionChangeComplete()
    {
        // The locks are left alone here, so a further draw keeps the same options.
        Refresh_Develop();
        Refresh_Inventory();
    }

    private void OnMainItemRemoved()
    {
        GetGrowInfo.ClearOptionLock();
        Refresh_Develop();
    }
}
