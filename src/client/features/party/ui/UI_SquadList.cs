/*
 * Lists the player's squad in a scroll view and runs the menu for the picked entry.
 * UpdateSquadMemberList collects members and bots and has the scroll view call
 * OnUpdatePartyMemberScrollView, which binds each slot and gives it a way back to SelectItem. A
 * pick opens the menu beside the row, and the menu's handlers read the pick through
 * SelectedCharacter or SelectedActor. Bots have an actor but no character, which is why some
 * actions do nothing for them.
 */
using Engine;

/// <summary>The squad tab of the side panel: the other members of the player's squad and its bots, with health and distance.</summary>
public sealed class UI_SquadList : UI_MemberList
{
    /// <summary>As many fit without scrolling.</summary>
    private const int m_PartyMemberViewCount = 4;

    public UI_ScrollViewTemplate m_PartyMemberScrollView;
    public ScrollArea m_ScrollRect;
    public SceneObject m_MenuButtons;
    public Button m_TrackingBtn;
    public Button m_UserInfoBtn;
    public SceneObject m_PartyExitObject;

    /// <summary>
    /// Shares one index range with m_BotList in the scroll view: members come first, bots follow.
    /// </summary>
    private readonly List<CharacterObject> m_MemberListWithoutPlayer = [];
    private readonly List<BotObject> m_BotList = [];
    private UI_PartyStatusItem? m_SelectedItem;

    private CharacterObject? SelectedCharacter => m_SelectedItem.Exists() ? m_SelectedItem.CurPartyMember : null;
    private LivingObject? SelectedActor => m_SelectedItem.Exists() ? m_SelectedItem.LivingObject : null;

    public override void OnAwake() => m_PartyMemberScrollView.SetUpdateRectDelegate(OnUpdatePartyMemberScrollView);

    public void UpdateSquadMemberList()
    {
        // The pick goes first, because the rows are about to be bound to other actors and the menu
        // would then act on the wrong one.
        ClearSelectItem();
        m_MemberListWithoutPlayer.Clear();
        m_BotList.Clear();
        if (PartyManager.instance.Exists() && PartyManager.instance.PlayerSquad is { } squad)
        {
            m_MemberListWithoutPlayer.AddRange(squad.MemberList.Where(member => !CharacterManager.instance.IsPlayerNumber(member.CharacterData.CharacterNumber)));
            m_BotList.AddRange(squad.BotList);
        }

        var count = m_MemberListWithoutPlayer.Count + m_BotList.Count;
        // Resizes just when the count changed; the forced UpdateRect at the end binds the slots
        // again either way, as the members may differ at an equal count.
        if (count != m_PartyMemberScrollView.ItemCount)
            m_PartyMemberScrollView.Resize(count);
        // Below a few members the ground is free to be clicked.
        m_ScrollRect.Vertical = m_ScrollRect.Owner.Get<Graphic>()!.TakesHits = count > m_PartyMemberViewCount;
        // Four entries stay fixed and five scroll. When scrolling is turned off, an offset left
        // from a longer list could no longer be undone by hand, so the view returns to the top.
        if (!m_ScrollRect.Vertical)
            m_PartyMemberScrollView.ScrollToTop();
        m_PartyMemberScrollView.UpdateRect(true);
    }

    /// <summary>
    /// The "or" joins the two squad types inside the pattern, so IsLive and the manager check apply
    /// to both.
    /// </summary>
    public void UpdateSquadUI() => m_PartyExitObject.Active =
        IsLive && PartyManager.instance.Exists() && PartyManager.instance.PlayerSquadType is E_SQUAD_TYPE.DUNGEON_SUQAD or E_SQUAD_TYPE.QUEST_SUQAD;

    /// <summary>A second tap on the picked entry lets it go.</summary>
    public void SelectItem(UI_PartyStatusItem item)
    {
        LatePresses.TakeAsOne();
        // Has to be read before ClearSelectItem, which sets m_SelectedItem to null.
        var wasPicked = item == m_SelectedItem;
        ClearSelectItem();
        m_SelectCurFrame = true;
        if (wasPicked)
            return;

        m_SelectedItem = item;
        item.OnSelect();
        ShowMenuButton();
    }

    /// <summary>
    /// Also works when nothing is picked: it then just makes sure that the menu is closed.
    /// </summary>
    public void ClearSelectItem()
    {
        if (m_SelectedItem.Exists())
            m_SelectedItem.OffSelect();
        m_SelectedItem = null;
        CloseMenuButton();
    }

    public void ShowMenuButton()
    {
        if (!m_SelectedItem.Exists())
            return;

        ShowBeside(m_MenuButtons, m_SelectedItem.rectTransform);
        // A bot has no character number, so null is passed for it.
        UpdateMenuButtons(SelectedCharacter.Exists() ? SelectedCharacter.CharacterData.CharacterNumber : null);
        // Tracking needs just an actor and so works for bots too, while user info needs a real
        // character.
        m_TrackingBtn.Interactable = SelectedActor.Exists();
        m_UserInfoBtn.Interactable = SelectedCharacter.Exists();
    }

    public void CloseMenuButton() => m_MenuButtons.Active = false;

    public void OnUpdatePartyMemberScrollView(int indexUI, int indexData)
    {
        if (m_PartyMemberScrollView.GetSlotByIndexUI<UI_PartyStatusItem>(indexUI) is var item && !item.Exists())
            return;

        // Set on each binding, since the row's click handler does nothing without it.
        item.UIPartyMemberList = this;
        // With 3 members and 2 bots, index 2 is the last member and index 3 becomes bot 0. An
        // index past both lists finds null and leaves the slot as it was.
        if (indexData < m_MemberListWithoutPlayer.Count)
            item.SetPartyMemberData(m_MemberListWithoutPlayer[indexData]);
        else if (m_BotList.ElementAtOrDefault(indexData - m_MemberListWithoutPlayer.Count) is var bot && bot.Exists())
            item.SetPartyBotData(bot);
    }

    public void OnClickRequestFriend()
    {
        // The pick may have vanished while the menu was open, or may be a bot; in both cases
        // nothing is sent.
        if (SelectedCharacter.Exists())
            FriendManager.instance.AddFriend(SelectedCharacter.CharacterData.CharacterNumber);
    }

    public void OnClickTrackingTarget()
    {
        if (SelectedActor.Exists())
            FieldManager.instance.GoUpTo(SelectedActor);
    }

    public void OnClickViewUserInfo()
    {
        if (SelectedCharacter.Exists())
            PacketFlow_Friend.Send_CS_CharacterPublicInfo(SelectedCharacter.CharacterData.UserNumber, SelectedCharacter.CharacterData.CharacterNumber);
    }

    /// <summary>The target panel shows a character's details; a bot only gets the ring.</summary>
    public void OnClickCharacterDetail()
    {
        if (SelectedActor.Exists() && PlayerSide.Controller is var controller && controller.Exists())
            controller.ManualTargeting(SelectedActor);
    }

    public void OnClickExitButton() => PartyManager.instance.AskPartyCancel(PartyManager.PartyCancelReason.PartyExitButton, static () =>
    {
        // The type is read when the callback runs, not when the button is pressed. Other squads
        // stop here; a dungeon squad also goes back to the previous field and drops its quest
        // target and auto repeat.
        if (PartyManager.instance.PlayerSquadType != E_SQUAD_TYPE.DUNGEON_SUQAD)
            return;

        SceneManager.instance.GoToPrevField();
        QuestManager.instance.ForgetUserTargetQuest();
        QuestManager.instance.CancelAutoRepeat();
    });

    protected override void WhenEnabled()
    {
        UpdateSquadMemberList();
        UpdateSquadUI();
    }

    protected override void WhenDisabled() => UpdateSquadUI();

    protected override void OnTapElsewhere() => ClearSelectItem();
}
