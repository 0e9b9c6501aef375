/*
 * Lets the player pick a slot of either sphere and raise it by one level. A tab event writes the
 * shared TabType, redraws and then raises OnTabChange for the page behind. UpdateView redraws the
 * tabs, the sphere and the selected slot from the stored user data, and it runs again when the
 * inventory, the gold or the exchange changes. A click on the button sends a request, while a slot
 * update starts a routine that plays the effects before it redraws.
 */
using System.Collections;
using Engine;
using Sphere = E_CHARACTER_SOUL_SPHERE_SLOT;

/// <summary>Raises the slots of the player's two soul spheres.</summary>
public sealed partial class UI_AwakenSoulAmplify : UI_SoulSphereScreen, IHoldsStatusGrowth
{
    /// <summary>
    /// Kept so that a further slot update can stop the effects that are still running.
    /// </summary>
    private Routine? m_Presenting;

    /// <summary>The position of the selected widget.</summary>
    private int m_SelectedSlotIndex;

    public UI_TabControl_Basic m_SoulAwakenSoulAmplifyTabControl;
    public Label[] m_TabLevelText = [];
    public Toggle m_ExchangeItemToggle;

    public static XAction OnTabChange { get; } = new();

    /// <summary>
    /// Read from the page each time, so TabType must be written before anything here is redrawn.
    /// </summary>
    private static Sphere Shown => (Sphere)UIPage_AwakenSoulAmplify.TabType;
    private static SoulSphereAmplifyInformation Spheres => UserDataStorage.SoulSphereAmplifyInfo.Value;
    private static ExchangeSealItemInfomation SealExchange => UserDataStorage.ExchangeSealItemInfo.Value;
    private static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();

    /// <summary>
    /// The index counts widgets and is not the slot's own number. The result is null when the
    /// widget holds no slot.
    /// </summary>
    private SoulSphereSlotData? SelectedSlot => m_SoulAmplifySlot[m_SelectedSlotIndex].SoulSphereSlotData;

    /// <summary>The next level of the selected slot; null at its last.</summary>
    private SoulSphereSlotEnchantData? EnchantData => SelectedSlot?.SlotIndex is { } slot
        ? SoulSphereSlotEnchantDataTable.instance.GetSoulSphereSlotEnchantData(slot, Spheres.GetSoulSphereEnchantSlotLevel(slot) + 1)
        : null;

    public override void OnAwake()
    {
        m_SoulAwakenSoulAmplifyTabControl.OnSelectTabEvent.Add(OnSelectTabControlEvent);
        foreach (var widget in m_SoulAmplifySlot)
            widget.OnSoulSphereSlot.Add(UpdateSoulShpereSlot);
    }

    public override bool OnDownBackButton()
    {
        UIManager.instance.uiGameSystemTopBar.OnClickPrevButton();
        return true;
    }

    public void SelectTab() => m_SoulAwakenSoulAmplifyTabControl.SelectTabView((int)Shown);

    /// <summary>For a slot of the other sphere, it only turns to that sphere.</summary>
    public void SelectSlot(int slotIndex)
    {
        var other = Shown == Sphere.WEAPON ? Sphere.TOP : Sphere.WEAPON;
        // The shown sphere is tried first, then the other; a number that neither sphere knows
        // changes nothing.
        if (SoulSphereSlotDataTable.instance.GetSoulSphereSlotData(Shown, slotIndex) is not null)
            UpdateSoulShpereSlot(slotIndex);
        else if (SoulSphereSlotDataTable.instance.GetSoulSphereSlotData(other, slotIndex) is not null)
            m_SoulAwakenSoulAmplifyTabControl.SelectTabView((int)other);
    }

    public void OnClickSoulSphereAmplify()
    {
        // Nothing is sent when no slot is selected or the slot is at its last level.
        if (EnchantData is not { } next)
            return;

        // Gold is checked before the materials, and a lack of it leads to the shop. In the
        // confirmation, the slot and level are those of the click, but the request is built on OK
        // and so takes the item serials held at that moment.
        if (!SoulSphereAmplifyInformation.HasGold(next))
            ShopManager.instance.ShowBuyCoin();
        else if (!SealExchange.CoversShortage(next.Materials))
            UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.AWAKEN_SOUL_ITEM_MSG_20).OnOK = () => PacketFlow_Awaken.CS_CharacterSoulSphereEnchant(RequestFor(next));
    }

    public void OnClickCanUsingByNpc() => SoulKeeper.AskToVisit();

    public void OnClickToggleExchangeUse(bool value)
    {
        SealExchange.Use = value;
        Spheres.SoulSphereEnchantExchangeItemUse();
        UpdateView();
    }

    public void OnFinishExchangeSealItem() => UpdateView();

    protected override void WhenStarted() => SelectTab();

    protected override void WhenEnabled()
    {
        WhileShown.Add(SoulSphereAmplifyInformation.OnSoulSphereSlotUpdate, OnSoulSphereSlotUpdate);
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => UpdateView());
        WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.Gold, UpdateView);
        WhileShown.Add(() => SealExchange.AddOnFinish(OnFinishExchangeSealItem), () => SealExchange.DeleteOnFinish(OnFinishExchangeSealItem));
        // Without a notification, since this only copies the stored choice to the toggle and is
        // not a click by the player.
        m_ExchangeItemToggle.Switch(SealExchange.Use, notify: false);
        UpdateView();
    }

    /// <summary>The materials that the player holds come first; the other entries stay empty.</summary>
    private static CS_CharacterSoulSphereEnchant RequestFor(SoulSphereSlotEnchantData next)
    {
        var inventory = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();
        // A material without a stack still gives an entry, so the array is as long as the list of
        // materials.
        var entries = next.Materials.Select(material => inventory.GetStackableItem(material.Item) is { } stack
            ? new SoulSphereSlotEnchantMaterialItem { itemSerial = stack.serial, amount = material.Amount }
            : default);
        // False sorts before true and the sort is stable, so valid serials keep their order:
        // valid, invalid, valid becomes first, third, second. The level sent is the one to be
        // reached; from level 4 it is 5.
        return new()
        {
            soulSphereType = Shown,
            soulSphereSlotIndex = next.SlotIndex,
            soulSphereSlotNextLevel = next.SlotLevel,
            materialItemArr = [.. entries.OrderBy(entry => entry.itemSerial == InvenItemClient.Invalid_Serial)],
        };
    }

    private void OnSelectTabControlEvent(int tabIndex)
    {
        // Compared while the widgets still hold the former slots. The same sphere keeps its
        // selection; another sphere, or no slot at all, starts at the first widget.
        if (SelectedSlot?.SphereType != (Sphere)tabIndex)
            m_SelectedSlotIndex = 0;
        // Must come before UpdateView, which draws the sphere that TabType names.
        UIPage_AwakenSoulAmplify.TabType = tabIndex;
        UpdateView();
        // After the redraw, so that the effects follow the new sphere's slots; those at level 0
        // get false.
        foreach (var widget in m_SoulAmplifySlot)
            widget.PlayIntroEffect(widget.SoulSphereSlotData is { } slot && Spheres.GetSoulSphereEnchantSlotLevel(slot.SlotIndex) > 0);
        // Last, when TabType is already new, because the page compares its spheres with it.
        OnTabChange.DoEach();
    }

    private void UpdateView()
    {
        UpdateViewTab();
        UpdateViewSoulShpereInfo();
        // Passes the slot's number rather than the widget's position, so the selection is looked
        // up again after the widgets were refilled.
        UpdateSoulShpereSlot(SelectedSlot?.SlotIndex ?? 0);
    }

    private void UpdateViewTab()
    {
        foreach (var (tab, label) in m_TabLevelText.Index())
        {
            // The label's position doubles as the sphere's number and as the tab's.
            label.Text = $"{Spheres.GetSoulSphereEnchantTotalLevel((Sphere)tab)}";
            m_SoulAwakenSoulAmplifyTabControl.SetTabButtonTagAttention(tab, Spheres.IsExistNextLevelSphere((Sphere)tab));
        }
    }

    private void UpdateViewSoulShpereInfo()
    {
        if (Selected is { } character)
            ShowSphere(character, Shown, isOtherUser: false);
    }

    /// <summary>Selects the slot, or the first one if the sphere has no such slot.</summary>
    private void UpdateSoulShpereSlot(int slotIndex)
    {
        // A search without a match gives -1, which becomes 0. Widgets without a slot never match.
        m_SelectedSlotIndex = Math.Max(0, System.Array.FindIndex(m_SoulAmplifySlot, widget => widget.SoulSphereSlotData?.SlotIndex == slotIndex));
        foreach (var (position, widget) in m_SoulAmplifySlot.Index())
            widget.SetSelect(position == m_SelectedSlotIndex);
        // The selection marks are already set by now; without a slot or a character, the details
        // and the button keep what they showed.
        if (SelectedSlot is not { } slot || Selected is not { } character)
            return;

        UpdateSoulShpereDetailInfo(character, slot, EnchantData);
        UpdateButtonState(character, slot, EnchantData);
    }

    private void OnSoulSphereSlotUpdate(SoulSphereSlotEnchantData reached)
    {
        // A stopped routine never reaches its own redraw; the new one does it for both.
        StopRoutine(m_Presenting);
        m_Presenting = StartRoutine(CO_SoulApmlifyEnchant(reached.SlotIndex));
    }

    private IEnumerator CO_SoulApmlifyEnchant(int slotIndex)
    {
        // The raised slot may have no widget, as when the other sphere is shown. The effects and
        // waits are then skipped, but the redraw and the status change still follow.
        if (System.Array.Find(m_SoulAmplifySlot, widget => widget.SoulSphereSlotData?.SlotIndex == slotIndex) is var raised && raised.Exists())
        {
            // Each effect reports its own length, and the wait keeps the second from starting over
            // the first.
            raised.PlayEnchantEffect(slotIndex, out var seconds);
            yield return Wait.Seconds(seconds);
            raised.PlayEnchantCompleteffect(slotIndex, out seconds);
            yield return Wait.Seconds(seconds);
        }
        UpdateView();
        UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
    }
}
