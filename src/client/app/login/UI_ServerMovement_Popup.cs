/*
 * Shows which servers a character may move to, as a list of groups and a list of the servers in
 * the chosen group, then passes the chosen server to a confirmation popup. ShowServerMovementList
 * comes first: it keeps the reply, builds the group rows and selects the first one. Clicks return
 * through the callback handed to each row's Show, so the popup alone decides which row is marked.
 * Choosing a group rebuilds the server rows and drops the chosen server; choosing a server unlocks
 * the start button.
 */
using Engine;

/// <summary>The servers that a character may move to, by group.</summary>
public sealed class UI_ServerMovement_Popup : UIPopup
{
    /// <summary>
    /// Both lists hold only rows copied by AddRow; Empty destroys them before the next fill.
    /// </summary>
    private readonly List<UI_ServerMovement_GroupSlot> m_Groups = [];
    private readonly List<UI_ServerMovement_ServerSlot> m_Servers = [];
    /// <summary>
    /// Kept after the first fill because SelectGroup reads it again for each group that is chosen.
    /// </summary>
    private SC_ServerImmigrationAvailableList m_ServerList = new();
    /// <summary>
    /// Null while no server is chosen. It changes only in SelectServer, which keeps the marks and
    /// the start button in step with it.
    /// </summary>
    private UI_ServerMovement_ServerSlot? m_SelectedServer;

    public ScrollArea m_GroupScroll;
    public ScrollArea m_ServerScroll;
    public UI_ServerMovement_GroupSlot m_GroupSlot;
    public UI_ServerMovement_ServerSlot m_ServerSlot;
    public Button m_BtnStart;

    public void ShowServerMovementList(SC_ServerImmigrationAvailableList reply)
    {
        m_ServerList = reply;
        Empty(m_Groups);
        foreach (var groupName in DomainManager.instance.GetServerGroupNameList())
        {
            // A group gets a row only if the reply has a server in it, so SelectGroup finds at
            // least one server for each row.
            if (System.Array.Exists(reply.availableList, server => DomainManager.instance.GetServerGroupName(server.domainId) == groupName))
                AddRow(m_Groups, m_GroupSlot, m_GroupScroll).Show(groupName, SelectGroup);
        }

        if (m_Groups.Count > 0)
            SelectGroup(m_Groups[0]);
        else
            SelectServer(null);
    }

    public void OnClickStart()
    {
        if (!m_SelectedServer.Exists())
            return;

        var domain = m_SelectedServer.DomainId;
        UIManager.instance.GetOrNew<UI_ServerMovementConfirm_Popup>().SetServerShowType(UI_ServerMovementConfirm_Popup.PopupShowType.ServerMove, domain, 0);
        // The override of Close would clear ServerMovementInfomation, which is for giving up; here
        // the move goes on to the confirmation.
        base.Close();
    }

    /// <summary>The character stays where it is.</summary>
    public override void Close()
    {
        UserDataStorage.ServerMovementInfomation.Clear();
        base.Close();
    }

    public override bool OnDownBackButton()
    {
        Close();
        return true;
    }

    private static T AddRow<T>(List<T> rows, T prototype, ScrollArea list) where T : Component
    {
        // The prototype must have an owner that carries a T, and the list must have its content
        // object. Only the copy is switched on, so the prototype can stay hidden.
        var row = prototype.Owner.Copy(list.Content!.Owner).Get<T>()!;
        row.Owner.Active = true;
        rows.Add(row);
        return row;
    }

    private static void Empty<T>(List<T> rows) where T : Component
    {
        foreach (var row in rows)
            row.Owner.Destroy();
        rows.Clear();
    }

    private void SelectGroup(UI_ServerMovement_GroupSlot selected)
    {
        foreach (var group in m_Groups)
            group.ShowSelection(group == selected);

        // The old rows go before SelectServer runs, since it walks through m_Servers and would
        // otherwise touch destroyed rows.
        Empty(m_Servers);
        SelectServer(null);
        foreach (var server in m_ServerList.availableList)
        {
            if (DomainManager.instance.GetServerGroupName(server.domainId) == selected.GroupName)
                AddRow(m_Servers, m_ServerSlot, m_ServerScroll).Show(server, SelectServer);
        }
    }

    private void SelectServer(UI_ServerMovement_ServerSlot? selected)
    {
        m_SelectedServer = selected;
        foreach (var server in m_Servers)
            server.ShowSelection(server == selected);
        m_BtnStart.Interactable = selected.Exists();
    }
}

public sealed class UI_ServerMovement_GroupSlot : BComponent
{
    private Action<UI_ServerMovement_GroupSlot>? select;

    public Label m_TxtName;
    public SceneObject m_SelectEffect;

    public string GroupName { get; private set; } = "";

    public void Show(string groupName, Action<UI_ServerMovement_GroupSlot> whenClicked)
    {
        (GroupName, select) = (groupName, whenClicked);
        m_TxtName.Text = groupName;
    }

    public void ShowSelection(bool selected) => m_SelectEffect.Active = selected;

    public void OnClick() => select?.Invoke(this);
}

/// <summary>A server, whether it takes the character, and who of the account is there already.</summary>
public sealed class UI_ServerMovement_ServerSlot : BComponent
{
    private Action<UI_ServerMovement_ServerSlot>? select;
    private bool isOpen;

    public Label m_TxtName;
    public Label m_TxtState;
    public Label m_TxtCharacter;
    public SceneObject m_SelectEffect;

    public int DomainId { get; private set; }

    public void Show(ServerImmigrationCheckResult server, Action<UI_ServerMovement_ServerSlot> whenClicked)
    {
        (DomainId, select, isOpen) = (server.domainId, whenClicked, server.result == E_RESULT.SUCCESSED);
        m_TxtName.Text = DomainManager.instance.GetServerName(server.domainId);
        // A result that StateOf does not know leaves the text empty, and the slot is still closed.
        m_TxtState.Text = StateOf(server.result) is { } state ? TextDataTable.instance.GetText(state) : "";
        m_TxtState.Color = isOpen ? new Color(0, 1, 0) : new Color(1, 0, 0);
        var realm = BuiltInTextDataTable.instance.GetText(server.realm == E_REALM.TARSK ? BuiltInTextEnum.REALM_TARSK : BuiltInTextEnum.REALM_HOLLIN);
        // With 2 characters the text is the realm's name and "[2]"; with 0 the realm is left out
        // too.
        m_TxtCharacter.Text = server.characterCount >= 1 ? $"{realm} [{server.characterCount}]" : "";
    }

    public void ShowSelection(bool selected) => m_SelectEffect.Active = selected;

    public void OnClick()
    {
        // A closed server ignores the click, so it never becomes the selected one.
        if (isOpen)
            select?.Invoke(this);
    }

    private static TextEnum? StateOf(E_RESULT result) => result switch
    {
        E_RESULT.SUCCESSED => TextEnum.UI_SERVERIMMIGRATION_08,
        E_RESULT.FAILED_RESTRICTION_BLOCK => TextEnum.UI_SERVERIMMIGRATION_07,
        E_RESULT.FAILED_NOT_ENOUGH_CHARACTER_INVEN_SLOT => TextEnum.UI_SERVERIMMIGRATION_06,
        E_RESULT.FAILED_WRONG_REALM => TextEnum.UI_SERVERIMMIGRATION_05,
        _ => null,
    };
}
