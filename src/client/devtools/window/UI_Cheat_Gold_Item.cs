/*
 * Gives currencies, tickets and items, either directly or as a mailed reward, depending on
 * m_ViaMailToggle. Each handler checks its text first and then sends a cheat of its own type or
 * goes through SendMailPacket. A search panel finds items by name; choosing one fills the input of
 * the item row and is remembered, but the order still has to be sent from that row.
 */
using System.Globalization;
using Engine;
using static E_CHEAT_TYPE;

/// <summary>Currencies, tickets and items, at once or by mail.</summary>
public sealed class UI_Cheat_Gold_Item : CheatPanel
{
    private const int MAX_QUEUE_SIZE = 5;
    /// <summary>
    /// The search stops at this many hits, so a short word may not list everything that matches.
    /// </summary>
    private const int MostFound = 100;
    private const int LastTicketType = 24;

    /// <summary>Each amount's cheat, and the reward that brings it by mail.</summary>
    private static readonly (string Name, E_CHEAT_TYPE Type, E_REWARD_TYPE Mail)[] Amounts =
    [
        ("Gold", CHARACTER_COIN, E_REWARD_TYPE.COIN),
        ("Diamonds", USER_CASH, E_REWARD_TYPE.USER_CASH),
        ("Free diamonds", USER_CASH_BONUS, E_REWARD_TYPE.USER_CASH_BONUS),
        ("Character cash", CHARACTER_CASH, E_REWARD_TYPE.CHAR_CASH),
        ("Honor", CHARACTER_HONOR, E_REWARD_TYPE.HONOR),
        ("Opal", USER_OPAL, E_REWARD_TYPE.OPAL),
        ("Emerald", CHARACTER_EMERALD, E_REWARD_TYPE.EMERALD),
        ("Sapphire", CHARACTER_SAPPHIRE, E_REWARD_TYPE.SAPPHIRE),
        ("Reputation level", CHARACTER_RPTLV, E_REWARD_TYPE.NONE),
        ("Reputation", CHARACTER_RPT, E_REWARD_TYPE.NONE),
        ("Guild marks", CHARACTER_GUILD_MARK, E_REWARD_TYPE.NONE),
        ("Relic pieces", CHARACTER_RELIC_PIECE, E_REWARD_TYPE.NONE),
        ("Colosseum coins", CHARACTER_ARENA_COIN, E_REWARD_TYPE.NONE),
        ("Guild gold", GUILD_GOLD, E_REWARD_TYPE.NONE),
        ("Guild relics", GUILD_RELIC_PIECE, E_REWARD_TYPE.NONE),
    ];

    /// <summary>
    /// The oldest choice is at the head. Each item index appears once, and there are at most
    /// MAX_QUEUE_SIZE entries.
    /// </summary>
    private readonly Queue<(string Name, int Index)> m_RecentSearchItems = [];

    public Toggle m_ViaMailToggle;
    public TextInput m_SearchInput;
    public SceneObject m_uiItemSearchPanel;
    [Rows(typeof(UI_CheatItemNameSlot))] public UI_ScrollViewTemplate m_ItemNameScrollView;

    /// <summary>
    /// "Item" has to stay first, because ItemLine takes the first line. The amount rows come from
    /// the Amounts table, so a new currency needs only an entry there.
    /// </summary>
    protected override IEnumerable<CheatAction> Actions =>
    [
        new("Item", GiveItem, "index count"),
        new("Ticket", GiveTicket, "type count"),
        .. Amounts.Select(amount => new CheatAction(amount.Name, text => GiveAmount(text, amount.Type, amount.Mail), "amount")),

        // These never come by mail.
        Cheat("Share of guild gold", GUILD_SHARE_GOLD_ADD, "amount", Long),
        Cheat("Share of guild relics", GUILD_SHARE_RELIC_ADD, "amount", Long),
        Cheat("Share of emeralds", GUILD_SHARE_EMERALD_ADD, "amount", Long),
        Cheat("Guild activity", GUILD_MEMBER_ACTIVITY_ADD, "amount", Long),
        Cheat("Reward for play time", STATUSREWARD_ONTIME, "minutes", Long),
        Cheat("Time since last reward", STATUSREWARD_ELAPSEDTIME, "minutes", Long),
    ];

    private UI_CheatLine ItemLine => Lines[0];

    public override void OnAwake()
    {
        base.OnAwake();
        m_uiItemSearchPanel.Active = false;
        m_ItemNameScrollView.SetOnClickSlot(OnClickSlot);
    }

    /// <summary>Lists the items with these words in their names; without any, those that were chosen last.</summary>
    public void OnClickSearch()
    {
        var wanted = m_SearchInput.Text.Trim();
        // The reversal puts the latest choice on top and works on a copy, so the queue keeps its
        // order.
        m_ItemNameScrollView.SetData(wanted == "" ? [.. m_RecentSearchItems.Reverse()] : Find(wanted));
        m_uiItemSearchPanel.Active = true;
    }

    public void OnClickSlot(int dataIndex, object? data)
    {
        // The tuple's element names do not exist at run time, so the boxed value is matched by its
        // types and read through Item1 and Item2.
        if (data is not ValueTuple<string, int> item)
            return;

        // Writes the index with a count of 1, such as "3022514 1", which can still be edited
        // before it is sent.
        ItemLine.m_Input.Text = string.Create(CultureInfo.InvariantCulture, $"{item.Item2} 1");
        AddRecentSearchItem(item);
        m_uiItemSearchPanel.Active = false;
    }

    public void OnClickCloseSearch() => m_uiItemSearchPanel.Active = false;

    private static List<(string Name, int Index)> Find(string wanted)
    {
        List<(string Name, int Index)> found = [];
        // This is a cursor that MoveNextIteration moves from row to row, so name and index are
        // copied out of each hit instead of keeping the cursor itself.
        var item = ItemDataTable.instance.BeginIteration();
        while (found.Count < MostFound && item.MoveNextIteration())
        {
            // The wanted text must occur in one piece, spaces included; upper and lower case count
            // as equal.
            if (item.ItemName.Contains(wanted, StringComparison.OrdinalIgnoreCase))
                found.Add((item.ItemName, item.Index));
        }
        return found;
    }

    private void AddRecentSearchItem((string Name, int Index) item)
    {
        // An item that is already remembered keeps its place and does not move to the top.
        if (m_RecentSearchItems.Any(recent => recent.Index == item.Index))
            return;

        // Makes room before adding: with A to E held, choosing F drops A and leaves B to F.
        if (m_RecentSearchItems.Count >= MAX_QUEUE_SIZE)
            m_RecentSearchItems.Dequeue();
        m_RecentSearchItems.Enqueue(item);
    }

    private void GiveAmount(string text, E_CHEAT_TYPE type, E_REWARD_TYPE mail)
    {
        // The number is checked first, then the way of delivery. NONE marks an amount that no mail
        // can bring, so it gets a notice and nothing is sent.
        if (Long(text) is not { } amount)
            Refuse();
        else if (!m_ViaMailToggle.IsOn)
            Send(type, amount);
        else if (mail == E_REWARD_TYPE.NONE)
            Notify("메일로는 받을 수 없습니다.");
        else
            SendMailPacket(mail, $"0 {amount}");
    }

    private void GiveTicket(string text)
    {
        // Needs at least two parts; further ones are dropped because the order is rebuilt from the
        // two numbers. "3 5 x" is sent as "3 5", while type 0 or 25 is refused.
        if (text.Split(' ') is [var first, var second, ..] && TryRead(first, out var type) && TryRead(second, out var count) && type is >= 1 and <= LastTicketType)
            GiveOrMail(CHARACTER_TICKET, E_REWARD_TYPE.TICKET, string.Create(CultureInfo.InvariantCulture, $"{type} {count}"));
        else
            Refuse("3 20160722");
    }

    private void GiveItem(string text)
    {
        // A lone index means one piece: "3022514" becomes "3022514 1".
        var order = text.Contains(' ') ? text : text + " 1";
        if (Numbers(2)(order) is not null)
            GiveOrMail(ITEM_CREATE, E_REWARD_TYPE.ITEM, order);
        else
            Refuse("3022514 1");
    }

    /// <summary>
    /// The same order serves both ways, since index and amount stand in the same sequence in the
    /// cheat and in the mailed reward.
    /// </summary>
    private void GiveOrMail(E_CHEAT_TYPE type, E_REWARD_TYPE mail, string order)
    {
        if (m_ViaMailToggle.IsOn)
            SendMailPacket(mail, order);
        else
            Send(type, order);
    }

    /// <param name="order">The reward's index, or 0, and its amount.</param>
    private static void SendMailPacket(E_REWARD_TYPE reward, string order) => Send(MAIL_SEND_REWARD, $"{(int)reward} {order}");
}

/// <summary>An item that was found by its name.</summary>
public sealed class UI_CheatItemNameSlot : ScrollViewSlot
{
    public Label m_Index;
    public Label m_ItemName;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is ValueTuple<string, int> item)
            (m_ItemName.Text, m_Index.Text) = (item.Item1, item.Item2.ToString(CultureInfo.InvariantCulture));
    }
}
