/*
 * Holds the rune screen together: it builds the relic and its buttons, follows inventory and
 * level, and keeps the state that the list, the popups and development go by. OnAwake wires the
 * controls, WhenEnabled takes over the shared inventory filter and subscribes, and WhenDisabled
 * gives the filter back. A change of state goes through SetState, which updates buttons, popups
 * and arrows to match. A change of items or relic runs in a fixed order: invalidate the gains,
 * recompute them, then refresh the list and the set button.
 */
using Engine;
using Bag = InventoryOfCharacter.Bag;
using RelicPage = Equipment_Rune.RelicPage;
using Slot = Equipment_Rune.Slot;

/// <summary>A relic with its runes, and beside it the rune bag. Where the relic is, runes can be grown instead.</summary>
public sealed partial class UI_Rune : UIPopup, IHoldsStatusGrowth
{
    /// <summary>
    /// The order matters: IsDeveloping takes every value from DevUpgrade on as development, so a
    /// state that is not part of it has to come before.
    /// </summary>
    public enum States
    {
        None = 0,

        /// <summary>A rune is shown in a popup.</summary>
        RuneInformation = 1,

        /// <summary>The player chooses a slot for it.</summary>
        PutOn = 2,
        DevUpgrade = 3,
        DevCompose = 4,
        DevReinforce = 5,
        DevDecompose = 6,
    }

    /// <summary>
    /// The key under which devices have the last relic stored; with another text that choice would
    /// be forgotten.
    /// </summary>
    private const string LAST_RUNE_RERIC_INDEX = "LAST_RUNE_RERIC_INDEX";
    private const int MaxBagSize = 400;

    private readonly List<UI_RuneRelicButton> m_RuneRelicButtons = [];
    /// <summary>
    /// Change it through SetState, as an assignment alone leaves the filter button, popups and
    /// arrows as they were.
    /// </summary>
    private States m_State;
    /// <summary>
    /// Replaced by ShowRelic for each relic, so test it with Exists and do not keep a reference to
    /// its slots.
    /// </summary>
    private UI_RuneRelic? m_RuneRelic;

    /// <summary>The view of the inventory as the screen below has left it.</summary>
    private InvenItemInformation.Filter m_InventoryUIFilter;

    public Label m_TextRelicName, m_TextInvenSize, m_TextSet;

    /// <summary>Says what the marks on the relic are for.</summary>
    public Label m_ChooseSlot;
    public SceneObject m_PanelRelic, m_PanelRelicGroup, m_PanelRelicButton, m_MaxIndicator, m_ButtonSet, m_ButtonSetOn, m_SetButtonEffect, m_ButtonAutoSell;
    public UI_Tab m_TabInventory;
    public UI_RuneRelicButton m_PrefabRuneRelicButton;

    public RelicPage RelicPage { get; private set; } = RelicPage.Page_1;

    /// <summary>The rune that others are compared with; 0 for none.</summary>
    public int ComparedRuneSerial => IsActiveRunePopupLeft() ? m_RunePopupLeft!.DataSource!.serial : 0;

    /// <summary>
    /// These shortcuts look their object up at each use, so Worn follows the selected character and
    /// RuneBag the current inventory.
    /// </summary>
    private static RuneDataTable Runes => RuneDataTable.instance;
    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    private static InvenItemClientContainer RuneBag => Store.GetPlayerInventory()[Bag.rune];
    private static RuneIndicatorInformation Indicators => IndicatorManager.RuneIndicatorInformation;
    private static UniqueNotificationManager Uniques => GameApp.instance.UniqueNotificationManager;
    private static UI_GameSystemTopBar TopBar => UIManager.instance.uiGameSystemTopBar;
    private static CharacterObjectData Character => CharacterManager.instance.GetSelectedCharacterObjectData()!;
    private static Equipment_Rune Worn => Character.Equipments.Runes;

    /// <summary>
    /// Null if the page has no relic in the table, which callers have to allow for.
    /// </summary>
    private RuneRelic? Relic => Runes.GetRelic((int)RelicPage);
    private bool IsDeveloping => m_State >= States.DevUpgrade;

    /// <summary>
    /// If the stored index gives no relic, or one above the character's level, Page_1 remains.
    /// </summary>
    public override void OnAwake()
    {
        // The device keeps the relic, whichever character opened it.
        if (Runes.GetRelic(Preferences.Get(LAST_RUNE_RERIC_INDEX, 0)) is { } last && Character.Level >= last.LimitLevel)
            RelicPage = (RelicPage)last.Index;

        foreach (var relic in Runes.Relics)
        {
            var button = m_PrefabRuneRelicButton.ShowCopy(m_PanelRelicButton);
            button.DataSource = relic;
            button.Click.Add(relicButton_Click);
            m_RuneRelicButtons.Add(button);
        }
        m_FilterController.OnSetFilter.Add(() =>
        {
            UpdateView_Inventory();
            m_ListViewRune.ScrollToTop();
        });
        m_SortController.OnClick.Add(UpdateView_Inventory);
        // Whatever is not an item with inventory data becomes null, which lstRune_Click ignores.
        m_ListViewRune.SetOnClickSlot((_, item) => lstRune_Click((item as ItemClient)?.invenItemClient));
        // Set before the handlers are added, so the first selection does not run
        // tabInventory_Changed on a screen that is still being built.
        m_TabInventory.SelectedIndex = (int)TabInventory.Rune;
        m_TabInventory.OnTabClick.Add(tabInventory_Click);
        m_TabInventory.OnSelectedIndexChanged.Add(tabInventory_Changed);
        // Comes after the buttons are made, because it also marks the one that belongs to the
        // relic.
        ShowRelic();
    }

    /// <summary>True when it only leaves the growth of runes.</summary>
    public bool OnClickPrev()
    {
        if (!IsDeveloping)
            return false;
        LeaveDevelopment();
        return true;
    }

    /// <summary>While an attempt is shown, the key does as little as the buttons.</summary>
    public override bool OnDownBackButton()
    {
        if (!m_PanelScreenBlocker.Active)
            TopBar.OnClickPrevButton();
        return true;
    }

    public override void Close()
    {
        Uniques.ClearUniqueRuneTag();
        // Ends development and takes the arrows away while the screen is still there.
        SetState(States.None);
        base.Close();
    }

    public void OnClickAutoSell() => btnAutoSell_Click();

    public void OnClickBuySlot() => BagScreens.OfferExpansion(Bag.rune, MaxBagSize, ShopItemKey.BuyExpandRune);

    public void OnClickSet() => btnSet_Click();

    protected override void WhenEnabled()
    {
        // Has to be saved before OnInventoryChanged below, which puts this screen's own filter in
        // its place.
        m_InventoryUIFilter = Store.SortingFilter;
        WhileShown.Add(Indicators.OnHasNewItemChanged, UpdateView_NewMarks);
        // Relies on OnAwake having made a button for each relic in the table.
        WhileShown.Add(Indicators.OnHasUnequipedRuneChanged, (relic, hasRune) => m_RuneRelicButtons.Find(button => button.DataSource == relic)!.UpdateIndicator(hasRune));
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => OnInventoryChanged());
        // He may level up behind the page, which opens relics and their slots.
        WhileShown.Bind(Character.LevelChanged, (_, _) =>
        {
            m_RuneRelicButtons.ForEach(static button => button.UpdateView());
            UpdateView_RuneRelic();
        });
        OnInventoryChanged();
        UpdateView_NewMarks();
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterRunePage);
    }

    protected override void WhenDisabled()
    {
        // Nothing that was awaited should act on a closed screen. An effect cut short would not
        // lift its block either, so the blocker and the top bar are released here.
        m_Awaited.Clear();
        m_PanelScreenBlocker.Active = false;
        Store.SetFilter(m_InventoryUIFilter, doSort: false);
        Indicators.ClearTabNewIndicator(RuneIndicatorInformation.AllTabs);
        // The manager may already be gone when the application shuts down.
        if (UIManager.instance.Exists())
            TopBar.SetInteractable(true);
    }

    private void OnInventoryChanged()
    {
        // A material that left the list at once would tell that the attempt has succeeded.
        if (m_RuneDev.Exists() && m_RuneDev.Reinforce.IsTrying)
            return;

        // New items can alter the totals that each gain is measured against, so none is kept. The
        // list comes after the gains, so that it shows the new ones.
        UpdateModel_InvalidateAllRuneStatus();
        UpdateModel_RuneTotalStatus();
        UpdateView_Inventory();
        UpdateView_SetStatus(closeDetailInfoUI: false);
        UpdateView_InventorySize();
    }

    /// <summary>
    /// The new state is stored before anything else runs, because UpdateViewByState may reset the
    /// filter and so rebuild the list, which reads m_State.
    /// </summary>
    private void SetState(States state)
    {
        (var old, m_State) = (m_State, state);
        UpdateViewByState();
        // Arrows stay when going between RuneInformation and PutOn, since both show the same rune
        // against the slots.
        if (old is States.RuneInformation or States.PutOn && state is not (States.RuneInformation or States.PutOn))
            HideArrowEffect();
        ClearDevelopment(old);
    }

    /// <summary>
    /// Also called without a change of state, after a change of tab, so it must give the same
    /// result when repeated.
    /// </summary>
    private void UpdateViewByState()
    {
        m_ButtonAutoSell.Active = m_State == States.None;
        m_ChooseSlot.ShowIf(m_State == States.PutOn);
        // Hiding the button also sets the filter back to all kinds.
        if (m_State is States.RuneInformation or States.PutOn or States.DevCompose)
            m_FilterController.HideFilterButton();
        else
            m_FilterController.ShowFilterButton();
        if (!IsDeveloping)
            return;

        // Development takes the place of the relic, so popups that belong to browsing must not
        // stay open.
        CloseAllRunePopupDetailUI();
        CloseRuneDetailInfoUI();
    }

    private void relicButton_Click(RuneRelic relic)
    {
        // A relic above the character's level, or the one already shown, is ignored.
        if (Character.Level < relic.LimitLevel || relic == Relic)
            return;

        RelicPage = (RelicPage)relic.Index;
        Preferences.Set(LAST_RUNE_RERIC_INDEX, relic.Index);
        // The new view has to be there before the popup is updated, because the arrows are drawn
        // on its slots.
        ShowRelic();
        // Another page has other slots and other runes in them, so no gain carries over.
        UpdateModel_InvalidateAllRuneStatus();
        UpdateModel_RuneTotalStatus();
        UpdateView_Inventory();
        UpdateView_SetStatus(closeDetailInfoUI: true);
        if (!IsActiveRunePopupRight())
            return;
        m_RunePopupRight!.DataSourceRelic = relic;
        // This turns the slot pointers off, which is why a pending PutOn is started again below.
        UpdateRuneDetailPopupUI();

        // The rune may go into this relic just as well.
        if (m_State == States.PutOn)
            runePopup_ClickPutOn(m_RunePopupRight, m_RunePopupRight.DataSource!);
    }

    private void ShowRelic()
    {
        // The old view goes first. If the page has no relic nothing replaces it, and Exists then
        // tells that there is none.
        if (m_RuneRelic.Exists())
            UIManager.instance.Delete(m_RuneRelic.uiFrame);
        if (Relic is not { } relic)
            return;

        m_TextRelicName.Text = relic.Name;
        m_RuneRelic = UIManager.instance.New<UI_RuneRelic>(relic.UIPrefab, parent: m_PanelRelic);
        m_RuneRelic.SetActiveObject(true);
        // Each view is new, so the handler is added just once to it.
        m_RuneRelic.SlotClick.Add(relicSlot_Click);
        m_RuneRelic.DataSource = relic;
        foreach (var button in m_RuneRelicButtons)
            button.SetSelected(button.DataSource == relic);
    }

    private void relicSlot_Click(int slot)
    {
        // In PutOn the slot is the target for the rune in the right popup. Otherwise a worn rune
        // opens on the left, and an empty slot does nothing.
        if (m_State == States.PutOn)
            ProcessPutOn((Slot)slot, m_RunePopupRight!.DataSource!);
        else if (Worn[RelicPage, (Slot)slot] is { } rune)
            ShowRunePopupDetailUI(RunePopupDetailUIType.Left, rune, UI_RunePopupDetail.ComparisonTypes.None, null);
    }

    private void UpdateView_RuneRelic()
    {
        if (m_RuneRelic.Exists())
            m_RuneRelic.UpdateView();
    }

    private void UpdateView_InventorySize() => (m_TextInvenSize.Text, m_MaxIndicator.Active) = ($"{RuneBag.count}/{RuneBag.size}", RuneBag.IsFull);

    /// <summary>
    /// After a change of relic the open summary would describe the former page, so it is closed;
    /// after a change of items it stays open.
    /// </summary>
    private void UpdateView_SetStatus(bool closeDetailInfoUI)
    {
        var hasSet = Runes.GetRuneSets(RelicPage, Worn).Count > 0;
        (m_ButtonSetOn.Active, m_SetButtonEffect.Active, m_ButtonSet.Active) = (hasSet, hasSet, !hasSet);
        m_TextSet.Color = hasSet ? Extension.FromBytes(255, 150, 50, 255) : Color.White;
        if (closeDetailInfoUI)
            CloseRuneDetailInfoUI();
    }

    private void UpdateView_NewMarks()
    {
        // The position of a tab is taken as its number in the indicators, so the order of the
        // nodes has to match TabInventory.
        foreach (var (tab, node) in m_TabInventory.TabNodes.Index())
            node!.IsNew = Indicators.HasNewItem(tab);
        m_ListViewRune.UpdateRect(true);
    }
}
