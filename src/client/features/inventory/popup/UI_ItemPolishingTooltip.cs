/*
 * Works out how far each polishing socket of an item has come, and shows it. PolishSocket.Of cuts
 * the item's single running level and experience down to the share of one socket, and each row of
 * the tooltip asks for its own share. A click goes from a row's button through its Click event to
 * item_Click, which takes the item of the last UpdateView; AskToOpen then sends the request once
 * the player agrees.
 */
using Engine;

/// <summary>How far an item is polished within one of its sockets.</summary>
public readonly record struct PolishSocket(int Level, int MaxLevel, long Exp, long MaxExp, ItemPolishOptionData? Option)
{
    /// <summary>
    /// A level below the socket's range gives level and experience 0, one above it gives a full
    /// socket. Without level data for either end of the range the result is the default: zeros and
    /// no option.
    /// </summary>
    public static PolishSocket Of(InvenItemClient item, int socket)
    {
        var (table, polishing) = (ItemPolishDataTable.instance, item.Polishing);
        var range = table.LevelFacadeData.TotalLevelRanges_AtOption[socket];
        if (!table.LevelDataDictionary.TryGetValue(range.Min, out var low) || !table.LevelDataDictionary.TryGetValue(range.Max, out var high))
            return default;

        // The experience at which the socket begins. If low has TotalLevel 11, ExpAccum 1200 and
        // ExpUp 200, start is 1000; an item at level 13 with Exp 1500 is then at level 3 of this
        // socket, with 500 gained.
        var start = low.ExpAccum - low.ExpUp;
        var (level, exp) = polishing.Level < low.TotalLevel ? (0, start)
            : polishing.Level > high.TotalLevel ? (high.EachLevel, high.ExpAccum)
            : (polishing.Level - low.TotalLevel + 1, polishing.Exp);
        // A socket past the end of OptionIndices yields index 0, and an index that the dictionary
        // lacks leaves Option null.
        var option = table.OptionDataDictionary.GetValueOrDefault((int)polishing.OptionIndices.ElementAtOrDefault(socket));
        return new(level, high.EachLevel, exp - start, high.ExpAccum - start, option);
    }

    public static bool PlayerCanOpen(InvenItemClient item, int socket) =>
        CharacterManager.instance.IsPlayerNumber(item.owner_character) && !item.Polishing.IsOpened(socket) && item.Polishing.CanOpen(socket);

    /// <summary>False, and no question, when the player cannot open the socket.</summary>
    public static bool AskToOpen(InvenItemClient? item, int socket)
    {
        // Tested here as well, because a row's button reports its click whether or not the row
        // shows m_ImageCanOpen.
        if (item is null || !PlayerCanOpen(item, socket))
            return false;

        UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_WARNING, TextEnum.ITEM_POLISH_1).OnOK = () => PacketFlow_Item.CS_ItemPolishOptionOpen(item.serial, (byte)socket);
        return true;
    }
}

/// <summary>The polishing sockets of an item, one to a row.</summary>
public sealed class UI_ItemPolishingTooltip : BComponent
{
    private const int LastSocket = 2;

    private InvenItemClient? m_DataSource;

    public Button m_ButtonClose;
    public Label m_TextProgress;
    public UI_ItemPolishingTooltipItem[] m_Items = [];

    public void UpdateView(InvenItemClient item)
    {
        m_DataSource = item;
        var colour = item.Polishing.IsMaxLevel(LastSocket) ? "#ffAA5A" : "#ffffff";
        var lastLevel = ItemPolishDataTable.instance.LevelFacadeData.TotalLevelRanges_AtOption[LastSocket].Max;
        m_TextProgress.Text = $"<color={colour}>Lv {item.Polishing.Level}/</color>{lastLevel}";
        foreach (var (socket, row) in m_Items.Index())
            row.UpdateView(item, socket);
    }

    public void btnClose_Click() => SetActiveObject(false);

    public void item_Click(int buttonIndex) => PolishSocket.AskToOpen(m_DataSource, buttonIndex);

    /// <summary>
    /// Subscribes once per row; doing so in UpdateView would add a listener with every refresh and
    /// ask several times for one click.
    /// </summary>
    protected override void WhenCreated()
    {
        foreach (var row in m_Items)
            row.Click.Add(item_Click);
    }
}

/// <summary>A polishing socket: its option and progress, or why it is closed.</summary>
public sealed class UI_ItemPolishingTooltipItem : BComponent
{
    /// <summary>
    /// Must equal the row's position in m_Items: the tooltip draws a socket by position, while a
    /// click reports this number.
    /// </summary>
    public int m_Index;
    public Button m_Button;
    public Label m_TextProgress, m_TextLevel, m_DeactiveDescription;
    public UI_Gauge m_Gauge;
    public Image m_ImageIcon, m_ImageCanOpen, m_ImageDeactive;
    public SceneObject m_DeactiveDescriptionContainer;
    public UI_StatusText m_StatusText;

    public XAction<int> Click { get; } = new();

    public void UpdateView(InvenItemClient item, int atIndex)
    {
        var (socket, opened) = (PolishSocket.Of(item, atIndex), item.Polishing.IsOpened(atIndex));
        m_ImageIcon.Enabled = m_TextLevel.Owner.Active = m_StatusText.Owner.Active = opened;
        m_ImageDeactive.Owner.Active = m_DeactiveDescriptionContainer.Active = !opened;
        // The level shown is the one within the socket, but the option's value is computed from
        // the item's total polishing level.
        if (!opened)
            m_DeactiveDescription.Text = WhyClosed(item, atIndex);
        else if (socket.Option is { } option)
            ShowOption(option, socket.Level, ItemPolishDataTable.instance.GetOptionIncreasedRoughValue(atIndex, option.Index, item.Polishing.Level, false));

        m_ImageCanOpen.Owner.Active = PolishSocket.PlayerCanOpen(item, atIndex);
        m_TextProgress.Text = $"{TextDataTable.instance.GetText(TextEnum.UI_ItemPolishingTooltip_17004202)} {socket.Level}/<color=#FFAE3F>{socket.MaxLevel}</color>";
        m_Gauge.Initialize(socket.Exp, socket.MaxExp);
    }

    public void btn_Click() => Click.DoEach(m_Index);

    /// <summary>
    /// The first arm that fits wins, so a socket that can be opened gets the same text whatever its
    /// number. If it cannot, socket 1 of an item at level 30 of 30 gives the text ending in 148; at
    /// level 29, or for socket 0, the last arm answers.
    /// </summary>
    private static string WhyClosed(InvenItemClient item, int socket) => TextDataTable.instance.GetTextFormat(socket switch
    {
        _ when item.Polishing.CanOpen(socket) => TextEnum.UI_ItemPolishingTooltip_13000146,
        1 when item.level >= item.max_level => TextEnum.UI_ItemPolishingTooltip_13000148,
        2 when item.level >= item.max_level => TextEnum.UI_ItemPolishingTooltip_13000149,
        _ => TextEnum.UI_ItemPolishingTooltip_13000154,
    }, item.max_level);

    private void ShowOption(ItemPolishOptionData option, int level, int roughValue)
    {
        var stat = StatusObjectData.Create(option.RefStatusIndex, roughValue);
        m_ImageIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(option.IconPolish);
        m_TextLevel.Text = $"{level}";
        m_StatusText.UpdateView(stat.Name, UI_StatusTextBase.STATUS_NAME_COLOR, stat, UI_StatusTextBase.STATUS_VALUE_COLOR);
    }
}
