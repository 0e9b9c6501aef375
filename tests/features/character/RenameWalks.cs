/*
 * Follows a name change from buying the ticket to the new name in the field. BuyTicket leaves the
 * shop again, the ticket is used from the bag, and Ask then submits two names: one that another
 * account holds and one that is free. The popup must survive the refusal, because the second
 * attempt uses the same one.
 */
using Engine;
using Server;

namespace Tests;

public class RenameWalks
{
    private const int Ticket = 180002;
    private const uint TicketProduct = 280507;

    [Fact]
    public void A_bought_ticket_outlasts_a_refused_name_and_pays_for_a_good_one() => Walk.Run(Rename);

    private static void Rename()
    {
        using var walk = Walk.InField(new() { Cash = 200 });
        // A second account takes the name first, so that the server has a reason to refuse it.
        walk.Server.Give(new() { Serial = "other", Name = "Taken" });
        BuyTicket(walk);
        var bag = BagWalks.Open(walk);
        walk.Press("Tabs/Material");
        walk.Press(BagWalks.Inspect(walk, bag, Ticket).m_ButtonUse);
        var popup = walk.Await<UI_NameChangePopup>();

        Ask(walk, "Taken");
        // The popup repeats the name it sent, which tells that the answer has come.
        walk.Await(() => popup.m_textSended.Text == "Taken", "the refusal");
        Assert.Contains(ErrorMessageTable.instance.GetDescription(E_RESULT.FAILED_ALREADY_EXIST), popup.m_textAlert.Text, StringComparison.Ordinal);
        walk.Keep("Refused");

        Ask(walk, "Torgan");
        walk.Await(() => !popup.Exists(), "the new name");
        walk.Keep("Renamed");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.StepSeconds(0.5);
        Assert.Equal("Torgan", bag.m_CharacterStatus.m_TextName.Text);
        walk.Keep("Bag");
        walk.Press(Key.Escape);
        walk.Await(() => !bag.Exists(), "the way back");
        walk.StepSeconds(1);
        walk.Keep("Field");
        Assert.False(walk.Sees("Tester"));
    }

    private static void BuyTicket(Walk walk)
    {
        var shop = walk.Open<UI_Shop>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Shop);
        walk.StepSeconds(1);
        walk.Press(Walk.Row(shop.Owner.GetBelow<UI_Shop_Recommend>()!.m_ScrollView, 0));
        walk.StepSeconds(0.5);
        var list = shop.Owner.GetBelow<UI_ShopDisplaySlot>()!.Owner.GetAbove<UI_ScrollViewTemplate>()!;
        // Scrolls along the list first, since the purchase below needs the ticket's card within
        // reach.
        list.NormalizedPosition = new(1, 0.2f);
        walk.StepSeconds(0.5);
        ShopWalks.BuyAndConfirm(walk, TicketProduct);
        walk.StepSeconds(3);
        walk.Keep("Bought");
        walk.Press(Key.Escape);
        walk.Await(() => !shop.Exists(), "the way out of the shop");
        walk.StepSeconds(1);
    }

    /// <summary>
    /// Returns once the question is confirmed, before the server answers. Each caller waits for its
    /// own outcome: a refusal keeps the popup open, a success closes it.
    /// </summary>
    private static void Ask(Walk walk, string name)
    {
        walk.Type(name);
        walk.Press("UI_NameChangePopup/Change");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
    }
}
