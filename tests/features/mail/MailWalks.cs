/*
 * Plays a client through its mailbox window with presses, keys and the wheel, while
 * walk.Server.Run reaches into the server to post mails, fill the bag or delete letters. There are
 * two walks, one for rewards and one for messages. Each is a single long session in which the
 * state left by one step is the start of the next, so the steps can't be reordered freely. The
 * rewards walk passes one open window from helper to helper. Checks compare what the window shows
 * with the client's own storage, and Row finds the line to press by the kind of reward it holds.
 */
using Engine;
using Tests.Server;
using static E_REWARD_TYPE;

namespace Tests;

public sealed class MailWalks
{
    /// <summary>
    /// Elixir, Hide, Box and Necklace are reference numbers of ITEM rewards. CouponPackage is that
    /// of a PACKAGE reward, and FirstGate is the rule index of a logged dimension run.
    /// </summary>
    private const int Elixir = 180001, Hide = 180011, Box = 180021, Necklace = 187101, FirstGate = 4801, CouponPackage = 280011;

    /// <summary>
    /// These four read the client's storage anew at each use. A figure needed for a later
    /// comparison must therefore be saved in a local before the step that changes it.
    /// </summary>
    private static MailInformation Store => UserDataStorage.MailBoxInfo.Value;
    private static IndicatorState Dot => IndicatorManager.GetIndicatorState(IndicatorTarget.Mail);
    private static long Gold => UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.COIN);
    private static InventoryOfCharacter Bag => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();

    [Fact]
    public void A_new_player_takes_his_gifts_and_later_mails_page_overflow_and_expire() => Walk.Run(MailRewards);

    [Fact]
    public void Messages_are_read_answered_and_deleted_and_stay_read_on_this_device() => Walk.Run(MailMessages);

    private static void MailRewards()
    {
        using var walk = Walk.InField();
        // Mail is waiting from the start, so the dot must show before the mailbox was ever opened.
        Assert.Equal(IndicatorState.Attention, Dot);

        // A slow line: nobody has said yet that there is no mail.
        NetworkManager.instance.Enabled = false;
        var mailbox = Open(walk);
        Assert.False(mailbox.m_EmptyHint.Active);
        NetworkManager.instance.Enabled = true;
        walk.StepSeconds(0.2);
        walk.Keep("Money");
        walk.Press(mailbox.m_RecvAllMailBtn);
        walk.Await<UI_MailRewardListPopup>();
        walk.StepSeconds(1);
        walk.Keep("TakenAll");
        walk.Press(Key.Enter);
        Assert.False(walk.Sees(nameof(UI_MailRewardListPopup)));
        // The sum is absolute, not a difference, so no coin may reach the player before this
        // point.
        Assert.Equal((1000, 0), (Gold, Store.GetMailCountByCurrentType()));
        walk.Keep("Emptied", "covered");

        // He has changed the tab before the last one was answered for.
        NetworkManager.instance.Enabled = false;
        // The line is off, so the true answer for the new tab can't arrive. The empty list handed
        // to the manager plays the late answer for the former tab, while its counts say that one
        // mail is still there.
        walk.Press(mailbox.m_uiTab.TabNodes[(int)E_MAIL_TYPE.ITEM]!);
        MailManager.instance.Recv_SC_MailList([], [0, 1, 0, 0]);
        Assert.False(mailbox.m_EmptyHint.Active);
        NetworkManager.instance.Enabled = true;
        walk.StepSeconds(0.5);
        walk.Keep("Items");
        // Items are taken first, because the next helper uses up the free places in the bag. What
        // follows it in this walk pays in currencies.
        TakeItems(walk, mailbox);
        TakeWithFullBag(walk, mailbox);

        ShowTab(walk, mailbox, E_MAIL_TYPE.SHARE);
        walk.Press(Row(mailbox, USER_CASH_BONUS).m_retrieveItemButton);
        Dismiss(walk);

        // The next three helpers rely on this tab being open, and the first of them also on its
        // being empty, since it counts its mails exactly.
        ShowTab(walk, mailbox, E_MAIL_TYPE.POINT);
        PageAndTakeAll(walk, mailbox);
        LoseReply(walk);
        ExpireInView(walk, mailbox);

        // A guild war's reward for a fighter who was cut off. Then the reply finds the mailbox closed.
        Post(walk, Reward.Of(GUILD_MARK, 6), Reward.Of(COIN, 5000));
        walk.Keep("GuildMarks");
        // Both are fetched while the window is open. The request and the closing then follow
        // without a step between them, so the reply can only come to a closed window. The 5000
        // must be paid all the same.
        var (before, row) = (Gold, Row(mailbox, COIN));
        row.OnRetrieveItem();
        mailbox.OnClose();
        walk.Await(() => Gold == before + 5000, seconds: 2);
    }

    private static void TakeItems(Walk walk, UI_MailSystem mailbox)
    {
        var elixirs = Bag.GetStackableItemCount(Elixir);
        // A double press must act as one: a single popup, no error box, and exactly three elixirs
        // more. A second request would show as a refusal or a wrong count.
        walk.PressTwice(Row(mailbox, ITEM).m_retrieveItemButton.Owner);
        walk.Await<UI_RatingReward>();
        Assert.False(walk.Sees(nameof(UI_BMessageBox)));
        walk.Keep("TakenOne");
        walk.StepSeconds(0.5);
        walk.Press(Key.Enter);
        Assert.False(walk.Sees(nameof(UI_RatingReward)));
        Assert.Equal(elixirs + 3, Bag.GetStackableItemCount(Elixir));
        walk.Keep("OneLess", "covered");

        var boxes = Bag.GetStackableItemCount(Box);
        walk.PressTwice(Row(mailbox, SELECT_PACKAGE).m_retrieveItemButton.Owner);
        var chooser = walk.Await<UI_SelectRewardPopup>();
        walk.StepSeconds(0.5);
        // The second press must not have opened a second chooser over the first.
        Assert.Single(UIManager.instance.Owner.GetAllBelow<UI_SelectRewardPopup>());
        // The slots of the chooser are searched by what they hold, so the order in which the
        // package lists its choices doesn't matter.
        walk.Press(chooser.m_ListView.GetItems<UI_ItemSlotHolder>().First(slot => slot!.ItemData is RewardItem { info.RefIndex: Box })!);
        walk.StepSeconds(0.5);

        // What comes into the bag meanwhile brings none of the buttons for the player's own items.
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        walk.Keep("Choice");
        walk.Press("m_ButtonReceive");
        Dismiss(walk);
        Assert.Equal(boxes + 1, Bag.GetStackableItemCount(Box));

        // What a random reward brings isn't known beforehand, so the used places are counted
        // instead of one item. It has to take up a new place for the count to grow by one.
        var used = Bag.Count(InventoryOfCharacter.Bag.item);
        walk.Press(Row(mailbox, REWARD_RANDOM).m_retrieveItemButton);
        walk.Await(() => Bag.Count(InventoryOfCharacter.Bag.item) == used + 1, seconds: 2);
        Presentation.BoxWalks.TurnCard(walk);
        // Turning the card must leave the mailbox frame at position zero.
        Assert.Equal(default, mailbox.uiFrame.GetAnchoredPosition);

        // A coupon may bring nothing but money of several kinds.
        Post(walk, Reward.Of(PACKAGE, 1, CouponPackage));
        walk.Press(Row(mailbox, PACKAGE).m_retrieveItemButton);
        var list = walk.Await<UI_MailRewardListPopup>();
        // One mail leads to three lines here, because the list shows what the package held and not
        // the package.
        walk.Await(() => list.m_ListView.ItemCount == 3, seconds: 3);
        walk.Keep("Coupon");
        walk.Press(Key.Escape);
    }

    private static void TakeWithFullBag(Walk walk, UI_MailSystem mailbox)
    {
        // Each necklace takes a place of its own. With 50 places and 12 in use, 38 necklaces fill
        // the bag, and the hides granted after them find no free place.
        var free = Bag.Size(InventoryOfCharacter.Bag.item) - Bag.Count(InventoryOfCharacter.Bag.item);
        walk.Server.Run(world => Inventory.SendItems(world.Players[0],
            world.Grant(world.Players[0].Character, E_REWARD_WHY.CHEAT, Reward.Of(ITEM, free, Necklace), Reward.Of(ITEM, 7, Hide))));
        walk.StepSeconds(0.5);

        // He hunts on behind the open mailbox.
        var listed = Store.FilteredMailCount;
        walk.Server.Run(static world => world.Grant(world.Players[0].Character, E_REWARD_WHY.FIELD_MOB, Reward.Of(ITEM, 1, Hide)));
        walk.StepSeconds(0.5);
        // The hide from the field had no place either, but such loot must not turn into a mail.
        // The number of listed mails stays as it was.
        Assert.Equal(listed, Store.FilteredMailCount);
        walk.Press(Row(mailbox, ITEM).m_retrieveItemButton);
        Assert.Equal(TextEnum.MailManager_100136.Text(), walk.Await<UI_BMessageBox>().TextContents);
        walk.Keep("BagFull");
        walk.Press("m_uiButtonOk");

        // The reward of an achievement is mailed, and the player told. For a raid its result does that, when it is open.
        UI_SystemMessage.close();
        var rewards = walk.Server.Run(static world => world.Grant(world.Players[0].Character, E_REWARD_WHY.ACHIEVE_COMPLETE, Reward.Of(ITEM, 1, Necklace)));
        walk.Server.Run(world => world.Players[0].Send(new SC_IndunResult { entryMode = E_INDUN_ENTRY_MODE.PARTY_RAID_PLAY, partyRaidResult = PartyRaidResult.CLEARED, resultReward = rewards }));
        // Waiting for this state proves that the result has been handled. Without it, the check
        // for a missing message could pass merely because the packet had not come yet.
        walk.Await(static () => IndunManager.instance.DungeonState == DungeonProgressState.DungeonCompleteState, seconds: 2);
        Assert.False(PacketFlow.TryGetScreen<UI_SystemMessage>(out _));
        // The dungeon state is put back by hand, so that the same rewards, now sent for an
        // achievement, are announced by a message.
        IndunManager.instance.DungeonState = DungeonProgressState.None;
        walk.Server.Run(world => world.Players[0].Send(new SC_AchieveComplete { result = E_RESULT.SUCCESSED, rewards = rewards }));
        Assert.Equal(TextEnum.MESSAGE_RewardData_02.Text(), walk.Await<UI_SystemMessage>(seconds: 2).m_txtMessage.Text);

        // The run is logged before the weekly reward is granted, and both happen in one call on
        // the server. The row of the resulting mail must then show its dimension part.
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Character;
            hero.State<DimensionLog>().Runs.Add(new() { summary = new() { ruleIndex = FirstGate, leaderCharNick = "" }, playerStatVec = [] });
            world.Grant(hero, E_REWARD_WHY.DIMENSION_RAID_CLEAR_WEEKLY, Reward.Of(ITEM, 1, Necklace));
        });
        walk.StepSeconds(0.5);
        Assert.True(Row(mailbox, ITEM).m_DimensionMail.Active);
        walk.Keep("RaidReward");

        // A stack that is full takes no more, though it has its place.
        var missing = ItemDataTable.instance.GetItemFromPool(Elixir).MaxStack - Bag.GetStackableItemCount(Elixir);
        walk.Server.Run(world => Inventory.SendItems(world.Players[0], world.Grant(world.Players[0].Character, E_REWARD_WHY.CHEAT, Reward.Of(ITEM, missing, Elixir))));
        Post(walk, Reward.Of(ITEM, 3, Elixir));
        walk.Press(Row(mailbox, ITEM).m_retrieveItemButton);
        Assert.Equal(TextEnum.MailManager_100135.Text(), walk.Await<UI_BMessageBox>().TextContents);
        walk.Press("m_uiButtonOk");
    }

    private static void PageAndTakeAll(Walk walk, UI_MailSystem mailbox)
    {
        // A page holds 20 mails, so 23 leave three for a second page, which is loaded only when
        // the list is scrolled down.
        Post(walk, [.. Enumerable.Repeat(Reward.Of(COIN, 10), 23)]);
        Assert.Equal(20, Store.FilteredMailCount);
        // The pointer has to be over the list for the wheel to turn it.
        walk.PointAt(mailbox.m_scrollView.Owner);
        walk.TurnWheel(-28);
        walk.Await(() => Store.GetSortedRetrieveMailIdList().Length == 23, seconds: 3);
        walk.Keep("SecondPage");

        var before = Gold;
        walk.Press(mailbox.m_RecvAllMailBtn);
        var list = walk.Await<UI_MailRewardListPopup>();
        walk.Await(() => list.m_ListView.ItemCount == 23, seconds: 8);
        walk.StepSeconds(1);
        walk.Keep("LongList");
        walk.Press(Key.Escape);
        // 23 mails of 10 coins make 230. Had only the first page been taken, it would be 200.
        Assert.Equal(before + 230, Gold);

        // When the first page is taken, the next takes its place.
        Post(walk, [.. Enumerable.Repeat(Reward.Of(COIN, 10), 21)]);
        TakeAll();
        Assert.Single(Store.GetSortedRetrieveMailIdList());
        TakeAll();
        Assert.Equal(before + 440, Gold);

        void TakeAll()
        {
            walk.Press(mailbox.m_RecvAllMailBtn);
            walk.Await<UI_MailRewardListPopup>();
            walk.StepSeconds(0.5);
            walk.Press(Key.Escape);
        }
    }

    private static void LoseReply(Walk walk)
    {
        Post(walk, Reward.Of(COIN, 10), Reward.Of(HONOR, 1));
        Assert.Equal(2, Store.GetSortedRetrieveMailIdList().Length);
        // While the client is cut off, the server drops the coin letter, as if it had been taken
        // and the answer lost. After the reconnection the client must have given up its stale copy
        // and keep only the other mail.
        walk.LoseConnection(meanwhile: () => walk.Server.Run(static world =>
            world.Accounts.FindCharacter("Tester")!.State<Mailbox>().Letters.RemoveAll(static letter => letter.Reward.type == COIN)));
        Assert.Equal(HONOR, Store.GetMailInfo(Assert.Single(Store.GetSortedRetrieveMailIdList()))!.Reward.type);
        walk.Keep("LostReply");
        walk.Press(Row(Loaded.First<UI_MailSystem>()!, HONOR).m_retrieveItemButton);
        Dismiss(walk);
    }

    private static void ExpireInView(Walk walk, UI_MailSystem mailbox)
    {
        // The letter goes straight into the server's list, without Send. The huge id makes it the
        // newest, and it has four seconds to live.
        walk.Server.Run(world => world.Players[0].Character.State<Mailbox>().Letters.Add(
            new(long.MaxValue - 1, E_MAIL_TYPE.POINT, "", "", Reward.Of(HONOR, 1), world.Clock.Epoch + 4)));
        // Leaving the tab and coming back makes the client load the list again. The two changes
        // use up one second, so the mail is still there to be looked at.
        ShowTab(walk, mailbox, E_MAIL_TYPE.ITEM);
        ShowTab(walk, mailbox, E_MAIL_TYPE.POINT);
        Assert.Equal(TextEnum.MailManager_100385.Text(), Row(mailbox, HONOR).m_expireTime.Text);
        // Nothing is pressed here: the mail has to leave the open tab on its own once its time is
        // over.
        walk.Await(() => Store.GetMailCountByCurrentType() == 0, seconds: 6);
    }

    private static void MailMessages()
    {
        using var walk = Walk.InField();
        using var penPal = new ThinClient();
        penPal.Play(walk.Server, new() { Serial = "pal", Name = "PenPal" });
        walk.Server.Run(world =>
        {
            // The gifts are removed so that the counts below are those of messages alone. The pen
            // pal is made a friend because a stranger is refused after ten letters, and he sends
            // more than twenty.
            world.Players[0].Character.State<Mailbox>().Letters.Clear();
            world.Players[0].Character.State<FriendLists>().Friends.Add(new(world.Accounts.FindCharacter("PenPal")!.Number));
        });
        for (var i = 0; i < 22; i++)
            Write($"Letter {i}");
        // The last letter is number 23, three more than a page. It carries markup, blank lines and
        // far too much text, to try the list and the reading window.
        Write("<text=301><size=90><b>\n\n\n" + string.Concat(Enumerable.Repeat("WWWWあ\n", 60)));

        var mailbox = Open(walk);
        Assert.True(mailbox.m_uiTab.TabNodes[(int)E_MAIL_TYPE.MESSAGE]!.IsNew);
        ShowTab(walk, mailbox, E_MAIL_TYPE.MESSAGE);
        var newest = Store.GetSortedMailInfoBySlotIndex(0)!;
        walk.Keep("Messages");
        // A message holds no reward, so its row is found under NONE. The newest is the one with
        // the markup, whose angle brackets must arrive as harmless look-alikes.
        walk.Press(Row(mailbox, NONE).m_viewMessageButton);
        Assert.StartsWith("〈text=301〉", walk.Await<UI_BMessageBox_Message>().m_content.Text, StringComparison.Ordinal);
        walk.Keep("Reading");

        walk.Press("Reply");
        walk.Press(walk.Await<UI_BMessageBox_Write>().m_uiWriteInput);
        walk.Type("Thanks");
        // Escape leaves the text field and keeps the window. Only then does Enter send the answer.
        walk.Press(Key.Escape);
        walk.Press(Key.Enter);
        penPal.Wait<SC_MailArrived>();
        Assert.Equal("Thanks", penPal.Ask<SC_MailList>(new CS_MailList { type = E_MAIL_TYPE.MESSAGE }).mails[0].message);

        // The read message is last in the list, but not the oldest; the next page must not cost it its mark.
        walk.PointAt(mailbox.m_scrollView.Owner);
        walk.TurnWheel(-40);
        walk.Await(() => Store.FilteredMailCount == 23, seconds: 3);
        walk.TurnWheel(-40);
        walk.StepSeconds(3);
        walk.Keep("ReadIsGrey");
        var record = StoredMailInfoDataTable.instance;
        // Reading the record from its file again shows that the mark was stored, not just kept in
        // memory.
        record.LoadPool();
        Assert.Equal((true, newest.Id), (record.IsRead(newest), record.GetLastCheckedMessageID()));

        var whole = File.ReadAllBytes(StoredMailInfoDataTable.GetFileName());
        // A file cut short by five bytes, an empty one and one with its bytes reversed must each
        // load as an empty record, without an exception.
        foreach (var broken in new[] { whole[..^5], [], [.. whole.Reverse()] })
        {
            File.WriteAllBytes(StoredMailInfoDataTable.GetFileName(), broken);
            record.LoadPool();
            Assert.Empty(record.MessageIDs);
        }

        walk.TurnWheel(80);
        walk.StepSeconds(1);
        walk.Press(Row(mailbox, NONE).m_viewMessageButton);
        walk.Press("Reply");
        var answer = walk.Await<UI_BMessageBox_Write>();

        // The first leaves its text.
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.Await(() => !answer.Exists(), seconds: 2);
        // The second Escape may close the writing window only, not the mailbox beneath it.
        Assert.True(mailbox.Exists());
        walk.Press(Row(mailbox, NONE).m_viewMessageButton);
        walk.Press("Delete");
        walk.Await(() => Store.FilteredMailCount == 22, seconds: 2);

        // Of these, only the first page is loaded anew: when it is deleted, the next takes its place.
        walk.Press(Key.Escape);
        // The variable is assigned again because DeleteAll presses the button of whichever window
        // it holds. Of 22 messages the first round deletes the loaded 20, which leaves two for the
        // second.
        ShowTab(walk, mailbox = Open(walk), E_MAIL_TYPE.MESSAGE);
        DeleteAll();
        walk.Await(() => Store.FilteredMailCount == 2, seconds: 2);
        DeleteAll();
        walk.Await(() => mailbox.m_EmptyHint.Active, seconds: 2);

        // A message that comes and is read while its tab is open leaves no red dot behind.
        Write("Look up");
        walk.Await(() => Store.FilteredMailCount == 1, seconds: 2);
        walk.Press(Row(mailbox, NONE).m_viewMessageButton);
        walk.Press(Key.Escape);
        ShowTab(walk, mailbox, E_MAIL_TYPE.SHARE);
        walk.Press(Key.Escape);

        ShowTab(walk, mailbox = Open(walk), E_MAIL_TYPE.SHARE);
        // The shared gift is still waiting although the letters were cleared. It has to be taken
        // before the dot can go out.
        walk.Press(mailbox.m_RecvAllMailBtn);
        walk.Await(() => Dot == IndicatorState.No, seconds: 2);
        Write("One more");
        walk.Await(() => Dot == IndicatorState.New, seconds: 2);

        // On the message tab the button for taking everything deletes instead, and asks for a
        // confirmation first.
        void DeleteAll()
        {
            walk.Press(mailbox.m_RecvAllMailBtn);
            walk.Press("m_uiButtonOk");
        }

        // Ask returns with the server's reply, so the letters are stored one after another in the
        // order written.
        void Write(string text) => penPal.Ask<SC_MailSend>(new CS_MailSend { receiverName = "Tester", message = text });
    }

    /// <summary>
    /// Waits for the window only, not for its list, so it also works while the line is off.
    /// </summary>
    private static UI_MailSystem Open(Walk walk)
    {
        walk.Press("Mailbox");
        var mailbox = walk.Await<UI_MailSystem>();
        walk.StepSeconds(0.5);
        return mailbox;
    }

    private static void ShowTab(Walk walk, UI_MailSystem mailbox, E_MAIL_TYPE type)
    {
        walk.Press(mailbox.m_uiTab.TabNodes[(int)type]!);
        walk.StepSeconds(0.5);
    }

    /// <summary>The row of the newest mail in view that holds such a reward.</summary>
    private static UI_Board_Mail Row(UI_MailSystem mailbox, E_REWARD_TYPE type) =>
        mailbox.Owner.GetAllBelow<UI_Board_Mail>().Where(row => row.Mail is { IsRetrieveItem: false } mail && mail.Reward.type == type).MaxBy(row => row.Mail!.Id)!;

    /// <summary>
    /// Each reward becomes a mail of its own. The half second afterwards lets the client hear of
    /// them and update its list.
    /// </summary>
    private static void Post(Walk walk, params Reward[] rewards)
    {
        walk.Server.Run(world => world.Get<Mails>().Send(world.Players[0].Character, MailText.Of(TextEnum.Mail_Gift), rewards));
        walk.StepSeconds(0.5);
    }

    /// <summary>
    /// Waits until the popup is really gone, so that the next press reaches the mailbox.
    /// </summary>
    private static void Dismiss(Walk walk)
    {
        var popup = walk.Await<UI_RatingReward>();
        walk.Press(Key.Escape);
        walk.Await(() => !popup.Exists(), seconds: 2);
    }
}
