/*
 * Carries out what the rune popup and the bulk sale button ask for: putting on, taking off,
 * selling and resetting reinforcement. A handler checks what it can, asks the player, registers
 * for the reply with Await and only then sends the packet. The Await overloads share m_Awaited, so
 * one reply at most is waited for. Replies that change a worn or grown rune end in ShowChange,
 * which redraws the screen. Putting on takes two steps, since the player picks a slot between
 * runePopup_ClickPutOn and ProcessPutOn.
 */
using Engine;
using ComparisonTypes = UI_RunePopupDetail.ComparisonTypes;
using RelicPage = Equipment_Rune.RelicPage;
using Slot = Equipment_Rune.Slot;

// What the buttons of a rune's popup do. Each asks first, and shows the new state when the reply is here.
public sealed partial class UI_Rune
{
    /// <summary>Waits for one reply. A request that never got its own is forgotten when the next one goes out.</summary>
    private readonly Subscriptions m_Awaited = new();

    private void Await(XAction reply, Action then)
    {
        // Replaces whatever was awaited before, so the earlier request's follow-up will not run
        // any more. Call this before sending, or the reply could find no listener.
        m_Awaited.Clear();
        m_Awaited.Add(reply, () =>
        {
            // Cleared before the follow-up runs, so that it may await a further reply itself;
            // clearing afterwards would drop that new listener.
            m_Awaited.Clear();
            then();
        });
    }

    private void Await<T>(XAction<T> reply, Action<T> then)
    {
        m_Awaited.Clear();
        m_Awaited.Add(reply, value =>
        {
            m_Awaited.Clear();
            then(value);
        });
    }

    private void Await<T1, T2>(XAction<T1, T2> reply, Action<T1, T2> then)
    {
        m_Awaited.Clear();
        m_Awaited.Add(reply, (first, second) =>
        {
            m_Awaited.Clear();
            then(first, second);
        });
    }

    /// <summary>
    /// May be called with any result, as success shows nothing.
    /// </summary>
    private static void ShowFailure(E_RESULT result)
    {
        if (result != E_RESULT.SUCCESSED)
            UI_BMessageBox.Show(TextEnum.MSG_COMMON_07.Text(), ErrorMessageTable.instance.GetDescription(result));
    }

    private void runePopup_ClickPutOn(UI_RunePopupDetail sender, InvenItemClient rune)
    {
        if (Relic is not { } relic || !m_RuneRelic.Exists())
            return;
        // A refusal is explained by its cause: a grade above what the relic takes gets a message
        // of its own, and anything else is put down to the level limit.
        if (!relic.Takes(rune, Character.Level))
        {
            SetState(States.RuneInformation);
            if (rune.grade > relic.MaxRuneGrade)
                UI_BMessageBox.Show(TextEnum.UI_RuneMessageBox_100445);
            else
                rune.itemData.ShowLimitLevel();
            return;
        }

        m_RunePopupLeft.ShowIf(false);
        // While a slot is being chosen the rune is shown on the right, so a rune from the left
        // popup is opened again there.
        if (sender == m_RunePopupLeft)
            ShowRunePopupDetailUI(RunePopupDetailUIType.Right, rune, ComparisonTypes.Target, null);
        SetState(States.PutOn);
        // Relies on the right popup being there: it was opened just above if the left one asked,
        // and otherwise is taken to be the sender.
        m_RunePopupRight!.HideSellButton();
        GetBestSlotItemAndUpdateArrowEffect(rune, enablePointer: true);
    }

    private void ProcessPutOn(Slot slot, InvenItemClient rune)
    {
        if (Relic is not { } relic)
            return;
        // In this state only slots with EnablePointer accept the rune. A press on another one
        // brings a message, and the choice goes on.
        if (!m_RuneRelic!.Slots[(int)slot].EnablePointer)
        {
            UI_SystemMessage.Show(TextEnum.UI_Rune_17004663);
            return;
        }

        // Null for an empty slot. The ChangeRune answer needs the old rune's serial, so it must
        // come only when there is one.
        var old = Worn[RelicPage, slot];
        UI_RuneMessageBox.ShowPutOn(relic.Index, (int)slot, old, rune).OnClosed.Add(answer =>
        {
            if (answer == UI_RuneMessageBox.RuneMessageBoxResults.Cancel)
                return;

            // Taken before the request goes out, because by the time of the reply the new rune is
            // counted. OnPutOn subtracts it: 1200 before and 1260 after make 60.
            var before = Character.CurrentTotals();
            Await(PacketFlow_Rune.OnRuneEquiped, result => OnPutOn(result, slot, rune, before));
            if (answer == UI_RuneMessageBox.RuneMessageBoxResults.ChangeRune)
                PacketFlow_Rune.CS_RuneEquipChange(Character.CharacterNumber, relic.Index, (int)slot, old!.serial, rune.serial);
            else
                PacketFlow_Rune.CS_Equip(Character.CharacterNumber, relic.Index, (int)slot, rune.serial);
        });
    }

    /// <summary>
    /// Closes the popup and redraws after a failure too, so that the screen shows what is really
    /// worn; only the flash needs success.
    /// </summary>
    private void OnPutOn(E_RESULT result, Slot slot, InvenItemClient rune, (int Attack, int Defence) before)
    {
        m_RunePopupRight.ShowIf(false);
        SetState(States.None);
        ShowChange(rune, slot);
        if (result == E_RESULT.SUCCESSED)
        {
            var now = Character.CurrentTotals();
            m_RuneRelic!.Slots[(int)slot].ShowEffect(CountsAsAttack(rune) ? now.Attack - before.Attack : now.Defence - before.Defence);
        }
        ShowFailure(result);
    }

    private void runePopup_ClickPutOff(UI_RunePopupDetail sender, InvenItemClient rune)
    {
        // A grade without a release cost cannot be taken off, and the press has no effect.
        if (Runes.GetReleaseCost(rune.grade) is not { } cost)
            return;
        // Only a price in coins is checked here. Too little gold leads to the shop instead of the
        // question.
        if (cost.CostType == E_PRICE_TYPE.COIN && UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.Gold, 0) < cost.ReleaseCost)
        {
            ShopManager.instance.ShowBuyCoin();
            return;
        }

        UI_RuneMessageBox.ShowPutOff(cost.ReleaseCost).OnOK = () =>
        {
            // Looked up once the player has agreed, as the rune may have moved while the box was
            // open. The slot is kept for the reply, when the rune no longer sits in it.
            Worn.GetEquippedInfo(rune, out var page, out var slot);
            if (page == RelicPage.Page_None)
                return;

            Await(PacketFlow_Rune.OnRuneUnEquipped, result =>
            {
                CloseAllRunePopupDetailUI();
                SetState(States.None);
                ShowChange(rune, slot);
                ShowFailure(result);
            });
            PacketFlow_Rune.CS_UnEquip(Character.CharacterNumber, (int)page, rune.serial);
        };
    }

    /// <summary>A rune has grown, or has come into a slot or out of it.</summary>
    private void ShowChange(InvenItemClient? rune, Slot slot)
    {
        // The rune may be null when a reply brought none, and the slot is Slot_None when the rune
        // is not on the open relic.
        UpdateView_RuneRelic();
        UpdateModel_Invalidate(rune, slot);
        UpdateModel_RuneTotalStatus();
        UpdateView_Inventory();
        UpdateView_InventorySize();
        UpdateView_SetStatus(closeDetailInfoUI: true);
    }

    /// <summary>
    /// A rune worn on another relic gives Slot_None, because its slot index would point at the
    /// wrong slot of the open one.
    /// </summary>
    private Slot FindEquipedSlot(InvenItemClient? rune)
    {
        Worn.GetEquippedInfo(rune, out var page, out var slot);
        return page == RelicPage ? slot : Slot.Slot_None;
    }

    private void runePopup_ClickSell(UI_RunePopupDetail sender, InvenItemClient rune) => UI_RuneMessageBox.ShowSell(rune.itemData.price).OnOK = () =>
    {
        // The popup stays open until the sale is answered and then closes through CloseUI, so its
        // host hears of it.
        Await(PacketFlow_Shop.OnItemSelled, sender.CloseUI);
        PacketFlow_Shop.Send_CS_ItemSell(rune);
    };

    private void btnAutoSell_Click()
    {
        CloseAllRunePopupDetailUI();
        var popup = UI_RunePopupAutoSell.Show();
        popup.OnClose.Add(answer =>
        {
            // The selection is read while the popup is still open, and the popup closes whatever
            // the answer was.
            var serials = popup.GetSelectedItemSerials();
            popup.Close();
            if (answer != DialogResults.Ok || serials.Count == 0)
                return;

            Await(PacketFlow_Shop.OnItemsSelled, (result, gold) =>
            {
                if (result == E_RESULT.SUCCESSED)
                    UI_BMessageBox.Show(TextEnum.MESSAGE_InvenItemInformation_01.Text(gold));
            });
            PacketFlow_Shop.Send_CS_ItemListSell([.. serials], serials.Count);
        });
    }

    private void runePopup_ClickReinforceInit(UI_RunePopupDetail sender, InvenItemClient rune)
    {
        var (price, account) = (CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.RuneReinforceInitialization, 0), UserDataStorage.AccountInfo.Value);
        var (cash, isAffordable) = (account.SelectedCharacterCash, account.GetCurrency(E_PRICE_TYPE.CASH) >= price);
        // The character's own cash is spent first and the account pays the rest. With a price of
        // 100 and 30 in cash the account pays 70; with 150 in cash it pays 0. If the price cannot
        // be met this is 0 as well, so the box shows the full price.
        var fromAccount = isAffordable ? (int)Math.Max(price - cash, 0) : 0;

        var (title, question, button) = (TextEnum.MSG_TITLE_NOTICE.Text(), TextEnum.UI_RuneMessageBox_13000051.Text(), TextEnum.UI_RuneMessageBox_13000054.Text());
        var box = fromAccount == 0
            ? UI_BMessageBox.ShowButtonPrice(title, question, CurrencyType.CharacterCash, price, CurrencyType.None, 0, button)
            : UI_BMessageBox.ShowButtonPrice(title, question, CurrencyType.UserCash, fromAccount, CurrencyType.CharacterCash, (int)cash, button);
        // The price is shown even to a player who cannot pay; agreeing then leads to the shop, and
        // no request is sent.
        box.OnOK = () =>
        {
            if (!isAffordable)
            {
                ShopManager.instance.ShowBuyDiamond();
                return;
            }

            Await(PacketFlow_Rune.OnRuneReinforcedInit, (_, reset) =>
            {
                UpdateRuneDetailPopupUI();
                // Uses the rune from the reply. If it is worn on the open relic, its slot is
                // passed on for the redraw.
                ShowChange(reset, FindEquipedSlot(reset));
                UI_BMessageBox.Show(TextEnum.UI_RuneMessageBox_13000052);
            });
            PacketFlow_Rune.CS_RuneReinforceInit(rune.serial, fromAccount);
        };
    }
}
