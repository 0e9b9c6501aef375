/*
 * Prices a revival on the spot and sends the request for it. The Show methods fill a card and
 * leave currency, amount and ticket serial in fields; the click handlers read them later, so the
 * card's Show method has to run before its button is pressed. The battlefield card is the
 * exception: its price is read from the selected rule at the click. Cash goes through
 * clickReviveCash, which puts a purchase popup in between when the character's own cash falls
 * short.
 */
using Engine;
using SceneType = SceneData.SceneType;

// Standing up on the spot, and what it costs.
public sealed partial class UI_GameResult_Popup
{
    private ResurrectCostType m_RequireReviveCurrencyType;
    /// <summary>
    /// In a raid the serial is 0, since no ticket can pay there. The amount counts tickets or cash,
    /// depending on the type stored beside it.
    /// </summary>
    private int m_RequireReviveCurrencyAmount, m_ReviveTicketSerial;

    private static InvenItemInformation Bag => UserDataStorage.ItemInventoryInfo.Value;
    private static long CharacterCash => Account.SelectedCharacterCash;
    /// <summary>
    /// Without a selected realm this is 0, so AllCash is then the character's cash alone.
    /// </summary>
    private static long AccountCash => Account.SelectedRealm?.UserCash ?? 0;
    private static long AllCash => CharacterCash + AccountCash;

    public void OnClickReviveHere()
    {
        // ConsumeRevive is not a mere test: when it answers yes it has also started the penalty
        // time, so call it once per click.
        if (!ConsumeRevive())
            UI_BMessageBox.Show(Texts.CannotPay);
        else if (m_RequireReviveCurrencyType == ResurrectCostType.CASH)
            clickReviveCash(m_RequireReviveCurrencyAmount, ResurrectPos.CURR_POS);
        else
            PacketFlow.Send_CharacterResurrect(m_RequireReviveCurrencyType, ResurrectPos.CURR_POS, m_ReviveTicketSerial, 0);
    }

    public void OnClickReviveHereInSiege()
    {
        var siege = SiegeManager.instance;
        // The siege card shows a price of 1 when there is no rule data, but without that data the
        // click is refused here.
        if (siege.CurrentSiegeRuleData is not null && siege.MyGuildStatus.resurrectTicket >= m_RequireReviveCurrencyAmount)
            PacketFlow.Send_CharacterResurrect(ResurrectCostType.SIEGEWAR_TICKET, ResurrectPos.CURR_POS, 0, 0);
        else
            UI_BMessageBox.Show(Texts.NoGuildTickets);
    }

    public void OnClickReviveBuff()
    {
        if (BattleFieldManager.instance.SelectRuleData is { } rule)
            clickReviveCash(rule.ResurrectionCashCost, ResurrectPos.CURR_POS);
    }

    /// <summary>Pays with the character's cash, and asks before it takes the rest from the account's.</summary>
    public static void clickReviveCash(int price, ResurrectPos pos)
    {
        // Three cases, in this order: the character's cash is enough, both purses together are too
        // little, or the account has to add the rest.
        if (CharacterCash >= price)
        {
            PacketFlow.Send_CharacterResurrect(ResurrectCostType.CASH, pos, 0, 0);
            return;
        }
        if (AllCash < price)
        {
            UI_BMessageBox.Show(Texts.CannotPay);
            return;
        }

        // With a price of 100 and 30 on the character, the account must hold at least 70, and 70
        // is sent as the rest. The difference is at most the int price, so the cast loses nothing.
        var rest = (int)(price - CharacterCash);
        var ui = UIManager.instance;
        // One that was open at the death asks something else, and lies behind this window.
        if (ui.Get<UI_Purchase_Popup>() is var asked && asked.Exists())
            asked.OnClickCancel();
        var purchase = ui.New<UI_Purchase_Popup>(parent: ui.GetLayerTransform(UIFrame.Layer.SYSTEM, UIFrame.SubLayer.NONE).Owner);
        purchase.UpdateViewShopExceptionInfo("PRODUCT_INFO_REVIVAL_CHARCASH", rest, CharacterCash);
        // Position and rest are captured now, so the request matches what the popup showed. Any
        // result but Ok sends nothing.
        purchase.OnClosed += result =>
        {
            if (result == DialogResults.Ok)
                PacketFlow.Send_CharacterResurrect(ResurrectCostType.CASH, pos, 0, rest);
        };
    }

    private static string RevivalsInRow(int count) => count > 0 ? Texts.RevivalsInRow.Text(count) : "";

    private bool ConsumeRevive()
    {
        // Cash counts both purses because clickReviveCash can draw on both. Types without an arm
        // of their own pass without a check here.
        var canPay = m_RequireReviveCurrencyType switch
        {
            ResurrectCostType.ITEM => Bag.ReviveTicketCount >= m_RequireReviveCurrencyAmount,
            ResurrectCostType.CASH => AllCash >= m_RequireReviveCurrencyAmount,
            _ => true,
        };
        if (canPay)
            Battle.StartRevivePenaltyTime();
        return canPay;
    }

    private void ShowReviveHere(bool forceLock)
    {
        var takesTickets = Scene is not (SceneType.ArenaColosseum or SceneType.GuildWar or SceneType.EternalSanctum
            or SceneType.EternalSanctum_Guild or SceneType.SiegeSkirmish or SceneType.GuildHall);
        m_ReviveTicketCountText.Text = takesTickets ? Texts.TicketCount.Text(Bag.ReviveTicketCount) : Texts.NoTicketsHere.Text();
        m_ReviveTicketSerial = Bag.ReviveTicketSerial;

        // Outside the battlefield canPay does not close the offer: the button stays usable, and
        // the click answers with CannotPay.
        var canPay = Battle.GetAvaliableReviveCurrency(out var type, out var amount);
        // UpdateRequireCurrency stands first because it also stores the price and draws the icon;
        // behind another && operand it could be skipped. In the Holy War an amount of 0 means no
        // offer.
        var isOffered = UpdateRequireCurrency(type, amount) && Battle.CanTryRevive &&
            (Scene != SceneType.BattleField || canPay) && (Scene != SceneType.HolyWar || amount != 0);
        m_ReviveHearGroup.Show(RevivalsInRow(Battle.ContinuelyReviveCount.Value));
        m_ReviveHearGroup.Button.Interactable = isOffered;
        m_ReviveHearGroup.LockObject.Active = forceLock || !isOffered;
    }

    private void ShowReviveHereInRaid(ReviveContext raid)
    {
        // With 3 free revivals and 1 used, 2 are left and the button reads 2/3; after the third,
        // ReviveCost applies.
        var (group, freeLeft) = (m_ReviveHearGroup, raid.MaxFreeReviveCount - raid.ReviveCount);
        var isFree = freeLeft > 0;
        m_ReviveTicketCountText.Text = Texts.NoTicketsHere.Text();
        m_ReviveTicketSerial = 0;
        // For NONE this hides the icon and leaves the button's text alone, so the free text is
        // written after it.
        UpdateRequireCurrency(isFree ? ResurrectCostType.NONE : ResurrectCostType.CASH, isFree ? 0 : raid.ReviveCost);
        if (isFree)
            group.ButtonText.Text = $"{Texts.Free.Text()} {freeLeft}/{raid.MaxFreeReviveCount}";
        group.Show(RevivalsInRow(raid.ReviveCount));
        // Too little cash only disables the button. The cover below appears only when the raid
        // allows no further revival.
        group.Button.Interactable = isFree || raid.CanRevive && Account.GetCurrency(E_PRICE_TYPE.CASH) >= raid.ReviveCost;
        group.LockObject.Active = !isFree && !raid.CanRevive;
    }

    private void ShowReviveHereInSiege()
    {
        var siege = SiegeManager.instance;
        // Set directly, since UpdateRequireCurrency would draw on m_ReviveHearGroup, which is
        // another card.
        m_RequireReviveCurrencyType = ResurrectCostType.SIEGEWAR_TICKET;
        m_RequireReviveCurrencyAmount = siege.CurrentSiegeRuleData?.NeedResurrectTicket ?? 1;
        m_ReviveHearGroupInSiege.ButtonText.Text = $"x{m_RequireReviveCurrencyAmount}";
        m_ReviveTicketCount.Active = false;
        m_ReviveHearGroupInSiege.Show(Texts.GuildTickets.Text(siege.MyGuildStatus.resurrectTicket));
    }

    private void ShowBattleFieldRevive()
    {
        var group = m_ReviveBattleFieldGroup;
        group.GroupObject.Active = true;
        group.LockObject.Active = false;
        // Without a rule or its state row the card stays visible with the texts it already had.
        if (BattleFieldManager.instance.SelectRuleData is not { } rule ||
            StateDataTable.instance.GetItemFromPool(rule.ResurrectionStateIndex) is not { } buff)
            return;

        group.Show(buff.Desc);
        // Exactly one of the two buttons is active, and both carry the same price.
        group.Button.Owner.Active = Account.GetCurrency(E_PRICE_TYPE.CASH) >= rule.ResurrectionCashCost;
        m_BattleFieldDisableButton.Owner.Active = !group.Button.Owner.Active;
        group.ButtonText.Text = m_BattleFieldDisableButtonText.Text = $"{rule.ResurrectionCashCost:N0}";
    }

    /// <returns>Whether it is a price that can be shown.</returns>
    private bool UpdateRequireCurrency(ResurrectCostType type, int amount)
    {
        (m_RequireReviveCurrencyType, m_RequireReviveCurrencyAmount) = (type, amount);
        // This price is shown as x1 whatever the amount; the stored amount is not changed.
        var isHolyWarBuff = type == ResurrectCostType.STATE && Scene == SceneType.HolyWar;
        var sprite = type switch
        {
            ResurrectCostType.CASH => "Item_Ruby",
            ResurrectCostType.ITEM or ResurrectCostType.STATE => isHolyWarBuff ? "Icon_ReviveTicket_HolyWar" : "Item_ReviveTicket",
            _ => null,
        };
        m_ReviveHearGroup.ButtonIconImage.Owner.Active = sprite is not null;
        if (sprite is null)
            return false;

        m_ReviveHearGroup.ButtonIconImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(sprite);
        m_ReviveHearGroup.ButtonText.Text = $"x{(isHolyWarBuff ? 1 : amount)}";
        return true;
    }
}
