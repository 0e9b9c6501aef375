/*
 * Walks through two event screens as a player would: using an hourglass and reading its bonus, and
 * going from the event dungeon by way of the costume buffs to the shop. Both start in the field
 * with a new hero and reach their end by presses alone. An Await that finds no window in time ends
 * the walk.
 */
using Engine;
using Server;
using Tests.Features;

namespace Tests;

public sealed class EventWalks
{
    private const int Hourglass = 740101;

    [Fact]
    public void The_hourglass_raises_the_rewards_of_quests_on_every_map() => Walk.Run(HotTimeItem);

    [Fact]
    public void The_event_dungeon_tells_which_costume_gives_a_buff() => Walk.Run(CostumeEvent);

    private static void HotTimeItem()
    {
        using var walk = Walk.InField(new() { Level = 10, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 2, Hourglass)] });
        var bag = BagWalks.Open(walk);
        walk.Press("Tabs/Material");
        walk.Press(BagWalks.Inspect(walk, bag, Hourglass).m_ButtonUse);
        // The second click of a double click falls on the same spot. Of the two hourglasses one
        // must be left, so it may not use another.
        walk.Click(Input.Mouse);
        walk.StepSeconds(1);
        Assert.Equal(1, UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItemCount(Hourglass));
        // The strip with the running events is looked for from the first page, so the bag has to
        // be closed before.
        UIManager.instance.PageController.BackToFirst();
        walk.StepSeconds(1);
        var menu = walk.Await<UI_EventMenu>();
        // Found by its picture, as its place in the strip depends on what else is shown there.
        // First throws if no active icon carries it.
        var icon = menu.m_promotionData.First(static icon => icon.Owner.Active && icon.m_menuImage.Sprite?.Name == "Item_HotTime");
        walk.Press(icon);
        var popup = walk.Await<UI_HotTimeItemInfo_Popup>();
        walk.StepSeconds(1);
        Assert.Equal(("+30%", "+30%"), (popup.m_HotTimeExp.Text, popup.m_HotTimeGold.Text));
        walk.Keep("Running");
    }

    private static void CostumeEvent()
    {
        using var walk = Walk.InField(new() { Level = 18 });
        walk.Press(Walk.Row(walk.Open<UI_EventDungeonStage>(UI_MenuArena.MenuTypes.EventDungeon).m_EventScroll, 0));
        walk.Press(walk.Await<UI_EventDungeon>().m_AvatarBuffInfo);
        var popup = walk.Await<UI_AvatarBuff_Popup>();
        // Index 1 is the second tab; the popup has to change its content before the picture is
        // kept.
        walk.Press(popup.m_EventTab.TabNodes[1]!);
        walk.Keep("Shield");
        walk.Press(popup.m_GoEventShop);
        walk.Await<UI_Shop>();
    }
}
