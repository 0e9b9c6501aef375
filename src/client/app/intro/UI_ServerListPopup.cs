/*
 * Lets the player choose a server and reports its name through OnClickStartGame.
 * initWithServerList builds one row per group and selects the first; OnGroupSelect then refills a
 * fixed set of detail rows, which are reused and not created anew. Choosing a detail row stores
 * its name and enables the start button, while changing the group disables it again. Starting
 * raises the event and closes the popup. initWithServerList must run before the popup opens,
 * because it registers the handler that shows the reward on opening.
 */
using Engine;

/// <summary>All servers: their groups on the left, the first ten of the chosen group on the right.</summary>
public sealed class UI_ServerListPopup : UIPopupTween
{
    /// <summary>
    /// A multiple of the row height, not a length: rows 50 high stand 60 apart, leaving a gap of
    /// 10.
    /// </summary>
    private const float RowDistance = 1.2f;

    /// <summary>
    /// A row's position in this list equals its m_index; placement and selection depend on that.
    /// </summary>
    private readonly List<UI_ServerList_MainItem> m_serverGroupItems = [];
    private ServerList m_serverList = null!;
    private string m_serverNameToConnect = "";
    /// <summary>
    /// Written by DetailItem_Click. A change of group leaves it as it was, and the disabled start
    /// button keeps the old name from being used until a new row is chosen.
    /// </summary>
    private string m_selectedServerName = "";

    /// <summary>Exactly ten.</summary>
    public UI_ServerList_DetailItem[] m_serverDetailItems = [];
    public ScrollArea m_GroupScroll;

    /// <summary>As many groups scroll; fewer stand still.</summary>
    public int m_MinNumberForScroll = 7;

    /// <summary>The pictures of the tags: recommended, event, new, closed to new characters.</summary>
    public Sprite[] m_TagSprites = [];
    public Button m_BtnGameStart;
    public Label m_TxtRecentServer;
    public SceneObject m_BtnShowReward;

    /// <summary>The player starts the game on the server of this name.</summary>
    public event Action<string>? OnClickStartGame;

    /// <summary>
    /// The group is recognised by its displayed text, so this text must equal the key used in
    /// DomainDictionary.
    /// </summary>
    private static string RecommendedGroup => BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.UI_SERVERLISTPOPUP_RECOMMEND);

    /// <summary>
    /// Needs at least one group, since the first is selected and its row gives the spacing. Meant
    /// for one call per popup, as rows are added to those already there.
    /// </summary>
    public void initWithServerList(ServerList serverList, string serverNameToConnect)
    {
        (m_serverList, m_serverNameToConnect) = (serverList, serverNameToConnect);
        foreach (var groupName in serverList.DomainDictionary.Keys)
        {
            var row = IntroScreens.Make<UI_ServerList_MainItem>(m_GroupScroll.Content!.Owner);
            // Count is read before the row is added, so the indexes run 0, 1, 2 in dictionary
            // order.
            row.SetData(m_serverGroupItems.Count, groupName);
            row.ServerGroupSelect += OnGroupSelect;
            m_serverGroupItems.Add(row);
        }
        // Waits until the rows exist, because the scroll height and the decision to scroll depend
        // on their number.
        PlaceGroups();
        OnGroupSelect(0, serverList.DomainDictionary.Keys.First());

        m_TxtRecentServer.Text = $"{BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.UI_SERVERLISTPOPUP_RECENT)} {serverNameToConnect}";
        m_BtnShowReward.Active = serverList.HasTag(ServerListTag.Recommend);
        OnOpenEvent.Add(ShowRewardAtFirst);
    }

    public void OnOffStartButton(bool isOn) => m_BtnGameStart.Owner.Active = isOn;

    /// <summary>
    /// The index is a position in m_serverDetailItems, not in the server group, though both agree
    /// for the rows shown.
    /// </summary>
    public void DetailItem_Click(int index)
    {
        m_selectedServerName = m_serverDetailItems[index].m_serverName;
        for (var i = 0; i < m_serverDetailItems.Length; i++)
            m_serverDetailItems[i].ShowSelection(i == index);
        m_BtnGameStart.Interactable = true;
    }

    /// <summary>Shows the server of the last time in its own group.</summary>
    public void btnRecentServer_Click()
    {
        foreach (var group in m_serverGroupItems)
        {
            // A recommended server can stand in its own group as well; skipping the recommended
            // one makes the search land on the other.
            if (group.m_groupName == RecommendedGroup || !m_serverList.DomainDictionary[group.m_groupName].Exists(server => server.Name == m_serverNameToConnect))
                continue;

            // Must precede the search below: it fills the detail rows that are searched, and it
            // disables the start button that DetailItem_Click then enables.
            OnGroupSelect(group.m_index, group.m_groupName);
            // Gives -1 if the server lies beyond the visible rows, such as the twelfth of a group
            // with ten rows. The group is then shown with nothing selected.
            var row = System.Array.FindIndex(m_serverDetailItems, item => item.m_serverName == m_serverNameToConnect);
            if (row >= 0)
                DetailItem_Click(row);
            return;
        }
    }

    public void btnGameStart_Click()
    {
        // The event comes before closing, and the popup closes whatever the listener decides. For
        // a server under maintenance the player is thus back on the title screen with a notice.
        OnClickStartGame?.Invoke(m_selectedServerName);
        btnClose_Click();
    }

    public void btnShowReward_Click()
    {
        var popup = IntroScreens.Make<UI_ServerRecommendFixedReward_Popup>(Owner);
        popup.Init();
        Main_Intro.AddPopup(popup);
    }

    public void btnClose_Click()
    {
        // Taken off so that an open event arriving after the close does not bring up the reward.
        OnOpenEvent.Remove(ShowRewardAtFirst);
        Close();
    }

    public override bool OnDownBackButton()
    {
        // Goes through btnClose_Click and not straight to Close, so that the reward handler is
        // removed as well.
        btnClose_Click();
        return true;
    }

    public override void Close(float delay)
    {
        // Leaves the popup list as closing begins; the object itself is destroyed later, in
        // OnClose.
        Main_Intro.RemovePopup(this);
        base.Close(delay);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Owner.Destroy();
    }

    protected override void WhenDestroyed()
    {
        // Covers destruction without a preceding Close. After a normal close this is the second
        // removal, so RemovePopup has to accept a popup that is already gone.
        Main_Intro.RemovePopup(this);
        base.WhenDestroyed();
    }

    private void ShowRewardAtFirst()
    {
        if (m_serverList.HasTag(ServerListTag.Recommend))
            btnShowReward_Click();
    }

    private void PlaceGroups()
    {
        // The first row's height stands for them all. With a height of 50, the row with index 2 is
        // placed at -120, and three rows make the content 180 high.
        var distance = RowDistance * m_serverGroupItems[0].rectTransform.Height;
        foreach (var row in m_serverGroupItems)
            row.rectTransform.Place = new(0, -distance * row.m_index);
        m_GroupScroll.Content!.Height = distance * m_serverGroupItems.Count;
        // The limit itself counts: with the default of 7, seven groups scroll and six do not.
        m_GroupScroll.Vertical = m_serverGroupItems.Count >= m_MinNumberForScroll;
    }

    /// <summary>
    /// The index moves the highlight and the name picks the servers, so both must come from the
    /// same row.
    /// </summary>
    private void OnGroupSelect(int index, string groupName)
    {
        foreach (var row in m_serverGroupItems)
            row.ShowSelection(row.m_index == index);

        var servers = m_serverList.DomainDictionary[groupName];
        // Runs over the rows, not the servers: a group of three leaves the remaining rows blank,
        // and servers past the last row are not shown.
        for (var i = 0; i < m_serverDetailItems.Length; i++)
            m_serverDetailItems[i].SetData(i < servers.Count ? servers[i] : new ServerListDomain(), m_TagSprites);
        // SetData has just cleared the selection in the rows, so there is no visible choice to
        // start with.
        m_BtnGameStart.Interactable = false;
    }
}

/// <summary>A group of servers.</summary>
public sealed class UI_ServerList_MainItem : BComponent
{
    public Label m_TxtName;
    public SceneObject m_SelectEffect;

    /// <summary>Its place and name.</summary>
    public event Action<int, string>? ServerGroupSelect;

    /// <summary>
    /// Stays -1 until SetData, which matches no group index.
    /// </summary>
    public int m_index { get; private set; } = -1;
    public string m_groupName { get; private set; } = "";

    public void SetData(int index, string groupName)
    {
        (m_index, m_groupName) = (index, groupName);
        m_TxtName.Text = groupName;
    }

    public void ShowSelection(bool selected) => m_SelectEffect.Active = selected;

    public void OnClick() => ServerGroupSelect?.Invoke(m_index, m_groupName);
}

/// <summary>A server: how full it is, what is special about it, and the account's characters there.</summary>
public sealed class UI_ServerList_DetailItem : BComponent
{
    public Label m_TxtName;
    public Label m_TxtStatus;
    public Label m_TxtTag;
    public Image m_ImgTag;
    public Label m_TxtCharacter;
    public SceneObject m_Select;
    public SceneObject m_Normal;
    public SceneObject m_Blank;

    /// <summary>
    /// Both the click handler and the search for the last server read the name from here, so it
    /// must match what the row shows.
    /// </summary>
    public string m_serverName { get; private set; } = "";

    public void ShowSelection(bool selected) => m_Select.Active = selected;

    /// <param name="server">One without a name leaves the row blank.</param>
    public void SetData(ServerListDomain server, Sprite[] tagSprites)
    {
        m_serverName = m_TxtName.Text = server.Name;
        // Rows are reused between groups, so a highlight from the previous group has to be
        // cleared.
        ShowSelection(false);
        m_Normal.Active = m_TxtStatus.Owner.Active = server.Name != "";
        m_Blank.Active = server.Name == "";

        var (status, color) = StatusOf(server.Status);
        m_TxtStatus.Text = Text(status);
        m_TxtStatus.Color = color;
        m_TxtTag.Text = Text(TagOf(server.Tag));

        // The enum value less one is the picture's index, so m_TagSprites must follow the order of
        // the enum: a tag of value 2 takes the second picture. None becomes -1 and shows no
        // picture.
        var tag = server.Tag == ServerListTag.None ? -1 : (int)server.Tag - 1;
        // The picture gives way to the character text: one character on the server is enough to
        // hide it. The bounds test also hides a tag that has no picture.
        m_ImgTag.Owner.Active = tag >= 0 && tag < tagSprites.Length && server.CharacterCount < 1;
        if (m_ImgTag.Owner.Active)
            m_ImgTag.Sprite = tagSprites[tag];

        m_TxtCharacter.Owner.Active = server.CharacterCount >= 1;
        // Gives one line per realm entry, with the count in brackets, such as "[3]" after the
        // realm's name.
        m_TxtCharacter.Text = string.Join('\n', server.Characters.Select(static character => $"{RealmName(character.Realm)} [{character.Count}]"));
    }

    /// <summary>
    /// Whatever is not Realm1 gets the second name, so a further realm needs its own case here.
    /// </summary>
    private static string RealmName(int realm) =>
        Text(realm == SystemDefine.RealmID.Realm1 ? BuiltInTextEnum.REALM_TARSK : BuiltInTextEnum.REALM_HOLLIN);

    /// <summary>
    /// Null stands for a status or tag without a text and leaves the label empty.
    /// </summary>
    private static string Text(BuiltInTextEnum? text) => text is null ? "" : BuiltInTextDataTable.instance.GetText(text.Value);

    /// <summary>
    /// An unlisted status yields no text and black, so the row still fills without an error.
    /// </summary>
    private static (BuiltInTextEnum?, Color) StatusOf(ServerListStatus status) => status switch
    {
        ServerListStatus.Examination => (BuiltInTextEnum.UI_SERVERLIST_DETAILITEM_MAINTENANCE, Rgb(220, 25, 25)),
        ServerListStatus.Good => (BuiltInTextEnum.UI_SERVERLIST_DETAILITEM_GOOD, Rgb(0, 200, 0)),
        ServerListStatus.Noraml => (BuiltInTextEnum.UI_SERVERLIST_DETAILITEM_NORMAL, Rgb(150, 200, 0)),
        ServerListStatus.Busy => (BuiltInTextEnum.UI_SERVERLIST_DETAILITEM_BUSY, Rgb(200, 150, 0)),
        ServerListStatus.Saturated => (BuiltInTextEnum.UI_SERVERLIST_DETAILITEM_FULL, Rgb(220, 60, 0)),
        _ => (null, Color.Black),
    };

    private static BuiltInTextEnum? TagOf(ServerListTag tag) => tag switch
    {
        ServerListTag.Recommend => BuiltInTextEnum.UI_SERVERLIST_DETAILITEM_RECOMMEND,
        ServerListTag.Event => BuiltInTextEnum.UI_SERVERLIST_DETAILITEM_EVENT,
        ServerListTag.New => BuiltInTextEnum.UI_SERVERLIST_DETAILITEM_NEW,
        ServerListTag.Restrict => BuiltInTextEnum.UI_CHARACTERCREATE_CREATE_LIMIT,
        _ => null,
    };

    /// <summary>
    /// Turns components from 0 to 255 into the range 0 to 1: 220 becomes about 0.86. The f suffix
    /// keeps the division from being done in integers, which would give 0 for anything below 255.
    /// </summary>
    private static Color Rgb(int red, int green, int blue) => new(red / 255f, green / 255f, blue / 255f);
}
