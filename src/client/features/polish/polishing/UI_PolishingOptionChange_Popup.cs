/*
 * Runs the redraw of one polishing option as a dialogue with the server. btnOk_Click asks for a
 * draw, and the reply fills m_Candidate, which turns the popup from choosing a socket to comparing
 * before and after. Drawing again, applying and cancelling all pass through Answer, which sends
 * the verdict and keeps the follow-up in m_AfterCommit until the commit is acknowledged.
 * UpdateViews redraws from m_Candidate and m_SelectedIndex. UpdateView has to supply the item
 * first, because Item reads m_DataSource.
 */
using System.Collections;
using Engine;

/// <summary>Draws another option for a polishing socket. The item keeps its own until the player takes the new one.</summary>
public sealed class UI_PolishingOptionChange_Popup : UI_RedrawPopup
{
    private InvenItemClient m_DataSource = null!;
    /// <summary>
    /// -1 means that no socket is chosen: no mark is shown, the list of possible stats is empty and
    /// the draw button stays off.
    /// </summary>
    private int m_SelectedIndex = -1;

    /// <summary>What was drawn and awaits the player's word.</summary>
    private (byte Socket, uint Option)? m_Candidate;

    /// <summary>Each answer that is sent replaces it, so one that was refused leaves nothing behind for the next.</summary>
    private Action? m_AfterCommit;

    public UI_ItemSlotHolder ItemHolder;
    public Label TextItemName;
    public SocketList m_CurrentLayout = new(), m_BeforeLayout = new(), m_AfterLayout = new();
    public SceneObject m_PossibleLayout;
    public UI_ScrollViewTemplate m_PossibleStats;
    public BottomLayoutControls m_BottomLayout = new();
    public Color m_ColorNameChanged = Color.White, m_ColorValueChanged = Color.White;

    /// <summary>Like a question, it waits for the player, and automatic play goes on without him.</summary>
    public override bool IsUndecided => m_Candidate is not null;

    /// <summary>Looked up anew, as a reconnect replaces the items.</summary>
    protected override InvenItemClient Item => Store.GetInvenItemClient(m_DataSource.serial) ?? m_DataSource;

    private static ExchangeSealItemInfomation SealExchange => UserDataStorage.ExchangeSealItemInfo.Value;
    /// <summary>
    /// Null when the table has no material for the item; btnOk_Click then does nothing and the draw
    /// button stays disabled.
    /// </summary>
    private ItemPolishMaterialData? Material => ItemPolishDataTable.instance.GetOptionChangeMaterialData(Item);

    public override void OnAwake()
    {
        m_BottomLayout.ExchangeItemToggle.ShowIf(!MarketManager.IsMarketContentsOff());
        // OnClickToggleExchangeUse redraws through Item, which fails while m_DataSource is still
        // null, so the toggle takes the stored choice without notifying.
        m_BottomLayout.ExchangeItemToggle.Switch(SealExchange.Use, notify: false);
        WhileAlive.Add(PacketFlow_Item.OnItemPolishOptionChange, packetFlow_ItemPolishOptionChange);
        WhileAlive.Add(PacketFlow_Item.OnItemPolishOptionChangeCommit, packetFlow_ItemPolishOptionChangeCommit);
        // A change in the bag affects only what is held against the price, so the layouts are left
        // alone. This also keeps a fresh candidate hidden while its effect is still fading.
        WhileAlive.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => UpdatePrice());
        // SealExchange is reached through a static property and not tied to WhileAlive, so
        // WhenDestroyed must remove this handler again.
        SealExchange.AddOnFinish(UpdateViews);
    }

    public void UpdateView(InvenItemClient data)
    {
        // Must come before UpdateViews, which reads the item through this field.
        m_DataSource = data;
        ItemHolder.UpdateView(data, createImmediate: true, null);
        TextItemName.Text = data.Name;
        UpdateViews();
    }

    public void btn_Click(int index)
    {
        // A socket that is not open cannot be chosen, so the earlier selection stays.
        if (!Item.Polishing.IsOpened(index))
            return;

        m_SelectedIndex = index;
        UpdateViews();
    }

    public void btnOk_Click()
    {
        // When the exchange takes care of a shortage, no draw is sent. Its finish handler only
        // redraws the popup, so the player has to press again.
        if (Material is not { } material || SealExchange.CoversShortage((material.RefItemIndex, material.ItemCount)))
            return;

        // A pending candidate is dropped first, and the draw goes out only after that reply. The
        // lambda reads Item and m_SelectedIndex when it runs, not when the button is pressed.
        Answer(keep: false, then: () => PacketFlow_Item.CS_ItemPolishOptionChange(Item.serial, m_SelectedIndex));
    }

    public void btnApply_Click() => Answer(keep: true, then: () =>
    {
        Close();
        UI_EquipDevelopment_Base.ShowGain(Item);
    });

    /// <summary>
    /// Closing waits for the server to confirm the drop; with no candidate it happens at once.
    /// </summary>
    public void btnCancel_Click() => Answer(keep: false, then: Close);

    public void OnClickToggleExchangeUse(bool value)
    {
        SealExchange.Use = value;
        UpdateViews();
    }

    /// <summary>
    /// Returns true on each path, so the press counts as handled even when nothing closes. While an
    /// effect runs it is swallowed. With a candidate pending the player is asked first, and OK
    /// applies the candidate.
    /// </summary>
    public override bool OnDownBackButton()
    {
        if (IsDoing)
            return true;

        if (!IsUndecided)
            Close();
        else
            UI_BMessageBox.ShowOkCancel(TextEnum.UI_BattleField_Result_Boss_10).OnOK = btnApply_Click;
        return true;
    }

    protected override void WhenDestroyed()
    {
        // Without this the exchange would go on calling UpdateViews on a destroyed popup.
        SealExchange.DeleteOnFinish(UpdateViews);
        base.WhenDestroyed();
    }

    /// <summary>Goes on once the server has heard what becomes of the candidate, or at once without one.</summary>
    private void Answer(bool keep, Action then)
    {
        if (m_Candidate is not { } candidate)
        {
            then();
            return;
        }

        // Stored before the packet leaves, so the reply finds it. m_Candidate stays until that
        // reply, so a refused commit leaves the candidate on offer. The packet names the
        // candidate's own socket, whatever is selected by now.
        m_AfterCommit = then;
        PacketFlow_Item.CS_ItemPolishOptionChangeCommit(Item.serial, candidate.Socket, keep);
    }

    private void packetFlow_ItemPolishOptionChangeCommit(int itemSerial)
    {
        // Replies for another item, or with no answer waiting, are ignored, so a repeated reply
        // cannot run the follow-up twice.
        if (itemSerial != Item.serial || m_AfterCommit is not { } next)
            return;

        // Should the next draw be refused, the popup must not go on offering what was dropped.
        (m_AfterCommit, m_Candidate) = (null, null);
        // Redraws before the follow-up, which may close the popup or send the next draw.
        UpdateViews();
        next();
    }

    private void packetFlow_ItemPolishOptionChange(int itemSerial, byte workingOptionIndex, uint optionIndex)
    {
        // The same result delivered twice would replay the effect. A later draw that happens to
        // give the same option still gets through, because the commit has cleared m_Candidate by
        // then.
        if (itemSerial != Item.serial || m_Candidate == (workingOptionIndex, optionIndex))
            return;

        (m_Candidate, m_SelectedIndex) = ((workingOptionIndex, optionIndex), workingOptionIndex);
        PlayEffectTotal();
        StartRoutine(CoUpdateViews());
    }

    private IEnumerator CoUpdateViews()
    {
        // Holds the new layout back until the screen has faded: a delay of 0.5 and a duration of
        // 0.3 make 0.8 seconds. m_Candidate is already set meanwhile, so the back button asks its
        // question even before the comparison is visible.
        yield return Wait.Seconds(m_EffectProperties.Fader.DarkFadeOutDelay + m_EffectProperties.Fader.DarkFadeOutDuration);
        UpdateViews();
    }

    private void UpdateViews()
    {
        var isChoosing = m_Candidate is null;
        m_CurrentLayout.UpdateView(isChoosing, Item, m_SelectedIndex);
        m_BeforeLayout.UpdateView(!isChoosing, Item, m_SelectedIndex);
        m_AfterLayout.UpdateView(!isChoosing, Item, m_SelectedIndex);
        m_PossibleLayout.Active = isChoosing;
        // Has to follow the line that sets m_PossibleLayout, since UpdatePrice reads its Active
        // flag.
        UpdatePrice();
        // The after layout has just been filled with the item's own options, so only the drawn
        // socket's line is written over. If no stat can be made from the candidate, the item's own
        // text remains there.
        if (m_Candidate is not var (socket, option))
            m_PossibleStats.SetData(PossibleStats());
        else if (PolishStats.Of(socket, option, Item.Polishing.Level) is { } stat)
            m_AfterLayout.Statuses[socket].UpdateView(stat.Name, m_ColorNameChanged, $"{stat.GetDisplayString()}({TextEnum.UI_NameChangePopup_2805.Text()})", m_ColorValueChanged);
    }

    /// <summary>
    /// Takes the candidate's presence from the visible layout and not from m_Candidate, so a bag
    /// update during the fade does not bring up the apply button early.
    /// </summary>
    private void UpdatePrice() => m_BottomLayout.UpdateView(Material, hasSocket: m_SelectedIndex >= 0, hasCandidate: !m_PossibleLayout.Active);

    /// <summary>
    /// Lists what the chosen socket could become: options with the same OpType as its present one,
    /// grouped by status and reduced to the smallest and largest total. Three options giving 10, 15
    /// and 20 of one status become a single range from 10 to 20. The list is empty with no socket
    /// chosen or no option in it.
    /// </summary>
    private IEnumerable<UI_StatRangeSlot.StatRange> PossibleStats() => m_SelectedIndex < 0 || PolishSocket.Of(Item, m_SelectedIndex).Option is not { } own ? [] :
        from option in ItemPolishDataTable.instance.OptionDataDictionary.Values
        where option.OpType == own.OpType
        group PolishStats.Of(m_SelectedIndex, (uint)option.Index, Item.Polishing.Level) by option.RefStatusIndex into stats
        select new UI_StatRangeSlot.StatRange(stats.MinBy(static stat => stat.Value_Total)!, stats.MaxBy(static stat => stat.Value_Total)!);

    /// <summary>The item's open sockets, one of them marked.</summary>
    [Record]
    public sealed class SocketList
    {
        public SceneObject Container;
        public UI_StatusText[] Statuses = [];
        public SceneObject[] ImageSelected = [];

        public void UpdateView(bool isShown, InvenItemClient item, int marked)
        {
            Container.Active = isShown;
            PolishStats.Show(Statuses, item, item.Polishing.Level);
            // A marked value of -1 equals no index, so no image lights up.
            foreach (var (socket, mark) in ImageSelected.Index())
                mark.Active = socket == marked;
        }
    }

    [Record]
    public sealed class BottomLayoutControls
    {
        public Button ButtonOk, ButtonApply;
        public Label TextPrice;
        public Image ImagePriceType;
        public Toggle ExchangeItemToggle;

        public void UpdateView(ItemPolishMaterialData? material, bool hasSocket, bool hasCandidate)
        {
            ButtonApply.ShowIf(hasCandidate);
            // Switched off before the early return, so an item without a material cannot leave the
            // button enabled from an earlier update.
            ButtonOk.Interactable = false;
            if (material is not { RefItemIndex: var index, ItemCount: var needed })
                return;

            var held = Store.GetPlayerInventory().GetStackableItemCount(index);
            ItemLooks.SetSprite(ImagePriceType, ItemDataTable.instance.GetItemFromPool(index).IconName);
            TextPrice.Text = SealExchange.CountText(held, needed, (uint)index, needShowOnly: false);
            // What is held and what the exchange counts are added: with 10 needed, 7 held and 3
            // from the exchange are enough, provided a socket is chosen.
            ButtonOk.Interactable = hasSocket && held + SealExchange.GetItemCount((uint)index) >= needed;
        }
    }
}

/// <summary>A stat that can be drawn, from its lowest to its highest value.</summary>
public sealed class UI_StatRangeSlot : ScrollViewSlot
{
    public UI_StatusText m_StatusText;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not StatRange(var low, var high))
            return;

        // Equal ends are shown once, so a status with one possible value reads "10" and not "10 ~
        // 10".
        var range = low.Value_Total == high.Value_Total ? low.GetDisplayString() : $"{low.GetDisplayString()} ~ {high.GetDisplayString()}";
        m_StatusText.UpdateView(low.Name, UI_StatusTextBase.STATUS_NAME_COLOR, range, UI_StatusTextBase.STATUS_VALUE_COLOR);
    }

    public sealed record StatRange(StatusObjectData Low, StatusObjectData High);
}
