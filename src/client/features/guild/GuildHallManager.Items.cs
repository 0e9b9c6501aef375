/*
 * Tells the guild when items for the hall become usable, and shows a bar with those that can be
 * used where the player stands. Rules that name a map of the guild hall type make the manager
 * listen to two signals of ItemAreaManager. The time signal compares the new state with the
 * remembered one and writes to the guild chat on a change. The area signal opens, refreshes or
 * hides the bar.
 */
using Engine;

// The items that can be used only in some room of the hall, at some hours.
public sealed partial class GuildHallManager
{
    private bool m_GuildHallBuffItemUsableTime;

    public void CheckGuildHallBuffItemData(List<ItemAreaData> rules)
    {
        if (!rules.Exists(IsOfHall))
            return;
        // Taken off before it is added, so that repeated calls with new rules leave one
        // registration.
        ItemAreaManager.instance.OnUsableTimeChecked.Remove(CheckGuildHallBuffItemUsableTime);
        ItemAreaManager.instance.OnUsableTimeChecked.Add(CheckGuildHallBuffItemUsableTime);
        ItemAreaManager.instance.OnUsableAreaChecked.Remove(CheckGuildHallBuffItemUI);
        ItemAreaManager.instance.OnUsableAreaChecked.Add(CheckGuildHallBuffItemUI);
    }

    public void CheckGuildHallBuffItemUsableTime()
    {
        var (before, isUsable) = (m_GuildHallBuffItemUsableTime, false);
        for (var rules = ItemAreaManager.instance.GetUsableItemDataEnumerator(); rules.MoveNext();)
            isUsable |= IsOfHall(rules.Current);
        // Stored before the early return, so a change that was not announced, for want of a guild
        // or by configuration, is not announced late.
        m_GuildHallBuffItemUsableTime = isUsable;
        if (isUsable == before || ClientConfigDataTable.instance.Get("GuildHideOutAreaItemText")?.BoolValue != true || GuildNumber == 0)
            return;
        var text = isUsable ? TextEnum.GUILD_HIDEOUT_Area_Item_Start : TextEnum.GUILD_HIDEOUT_Area_Item_End;
        ChatManager.instance.Recv_SC_ChatMessage_System(text.Text(), ChatReceiverType.GUILD);
    }

    public void CheckGuildHallBuffItemUI()
    {
        var bar = UIManager.instance.Exists() ? UIManager.instance.GetLoadedUI<UI_GuildAgit_Inventory>() : null;
        if (!ItemAreaManager.instance.HasCurrentAreaUsableItem)
        {
            // The bar is hidden but stays loaded; its UpdateView switches it on again when there
            // is something to show.
            if (bar.Exists())
                bar.Owner.Active = false;
        }
        else if (bar.Exists())
            bar.UpdateView();
        else
            UIManager.instance.Open<UI_GuildAgit_Inventory>().UpdateView();
    }

    /// <summary>
    /// A map that is not in the scene table gives null here and so does not count as a hall.
    /// </summary>
    private static bool IsOfHall(ItemAreaData rule) => SceneDataTable.instance.Get(rule.MapIndex)?.Type == SceneData.SceneType.GuildHall;
}
