/*
 * Holds conversations with the server's mailbox through thin clients, which send packets and read
 * replies without any windows. Post puts a letter into the box of the first player by working on
 * the server's world, while List and Take ask as a client would. The tests then compare the
 * replies with that world, also after a restart, a kill or a leap of the clock. First finds its
 * character by the name Player1, so a test has to call Play before it posts.
 */
using static E_REWARD_TYPE;

namespace Tests.Server;

/// <summary>The server's mailbox, as conversations.</summary>
public sealed class MailboxTests : ServerTest
{
    /// <summary>
    /// ChoiceOfThree refers to a package to choose from. Box and Pouch are among its choices,
    /// Necklace is not.
    /// </summary>
    private const int Hide = 180011, Box = 180021, Pouch = 180024, Necklace = 187101, ChoiceOfThree = 230003;

    [Fact]
    public void A_reward_is_paid_once_and_as_stored_also_across_a_restart()
    {
        var (player, other) = (Play(), Play());
        var id = Post(Reward.Of(COIN, 700));
        Assert.Equal(E_MAIL_TYPE.POINT, player.Wait<SC_MailArrived>().mailType);
        // A mail is looked up among the asker's own, so a foreign id is answered like one that
        // doesn't exist.
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST, Take(other, id).result);

        // The claimed amount is ignored for coins: the stored 700 are paid, not 999,999.
        var paid = Take(player, id, Reward.Of(COIN, 999_999));
        Assert.Equal((E_RESULT.SUCCESSED, 700), (paid.result, paid.rewards.remainCoin));
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST, Take(player, id).result);
        Assert.Equal((700, false), AfterKill(world =>
            (First(world).Balance(CurrencyType.Gold), world.Get<Mails>().LettersOf(First(world)).Exists(letter => letter.Id == id))));

        var (unanswered, waiting) = (Post(Reward.Of(COIN, 20)), Post(Reward.Of(COIN, 3)));
        var pass = player.Wait<SC_ReconnectInfo>();
        // Sent without waiting for the answer, so the restart may come before or after the
        // payment. The total below must be the same in both cases.
        player.Send(new CS_MailRetrieve { mailId = unanswered });
        Restart();
        Reconnect(player, pass);
        var all = player.Ask<SC_MailRetrieveArr>(new CS_MailRetrieveArr { mailIds = [id, unanswered, waiting, waiting] });
        // 700 paid before, plus 20 and 3, make 723. The id already paid and the one named twice
        // must add nothing, and no id may be listed twice in the reply.
        Assert.Equal(723, all.rewards.remainCoin);
        Assert.Equal(all.mailIds.Distinct(), all.mailIds);
    }

    [Fact]
    public void What_finds_no_room_stays_in_the_mailbox()
    {
        var player = Play();
        var free = server.Run(world => First(world).State<Bag>().FreeSlots(InventoryOfCharacter.Bag.item));
        // One place is left free. The first necklace takes it, the hide finds none, and the coins
        // need none, so a mail that doesn't fit must not hold up those after it.
        server.Run(world => world.Grant(First(world), E_REWARD_WHY.CHEAT, Reward.Of(ITEM, free - 1, Necklace)));
        var (fits, tooMany, gold) = (Post(Reward.Of(ITEM, 1, Necklace)), Post(Reward.Of(ITEM, 1, Hide)), Post(Reward.Of(COIN, 5)));

        Assert.Equal([fits, gold], player.Ask<SC_MailRetrieveArr>(new CS_MailRetrieveArr { mailIds = [fits, tooMany, gold] }).mailIds);
        Assert.Equal(E_RESULT.FAILED_NOT_ENOUGH_ITEM_INVEN_SLOT, Take(player, tooMany).result);
        // The content of a random reward needs a place too, so it is refused while the bag is
        // full.
        Assert.Equal(E_RESULT.FAILED_NOT_ENOUGH_ITEM_INVEN_SLOT, Take(player, Post(Reward.Of(REWARD_RANDOM, 1, 441001))).result);

        // Removing one necklace frees a place. That the hide can now be taken shows that the
        // refusals left its mail untouched.
        server.Run(world => First(world).State<Bag>().Take(First(world).State<Bag>().StackOf(Necklace).itemSerial, 1));
        Assert.Equal(E_RESULT.SUCCESSED, Take(player, tooMany).result);
    }

    [Fact]
    public void Only_what_a_package_offers_can_be_chosen_and_in_its_amount()
    {
        var player = Play();
        var id = Post(Reward.Of(SELECT_PACKAGE, 1, ChoiceOfThree));
        Assert.Contains(player.Ask<SC_MailRewardList>(new CS_MailRewardList { mailId = id }).reward, choice => choice.refIndex == Box);

        Assert.Equal(E_RESULT.FAILED_WRONG_INPUT1, Take(player, id, Reward.Of(ITEM, 1, Necklace)).result);
        // Taking several at once carries no choice, so the package is left out and stays in the
        // mailbox.
        Assert.Empty(player.Ask<SC_MailRetrieveArr>(new CS_MailRetrieveArr { mailIds = [id] }).mailIds);
        // Only the kind is taken from the claim. The amount comes from the package: two pouches,
        // though 99 were asked for.
        Assert.Equal([Reward.Of(ITEM, 2, Pouch)], Take(player, id, Reward.Of(ITEM, 99, Pouch)).rewards.rewardInvenItemUnmergeArr);
    }

    [Fact]
    public void Pages_run_from_the_newest_to_an_empty_one_and_mails_expire()
    {
        var player = Play();
        // The mails hold 1 to 30 coins, more than one page. Max runs through them all, and so
        // posts them, and gives the id of the newest.
        var last = Enumerable.Range(1, 30).Select(amount => Post(Reward.Of(COIN, amount))).Max();
        var first = List(player, E_MAIL_TYPE.POINT);
        var second = List(player, E_MAIL_TYPE.POINT, first.mails[^1].mailId);

        Assert.Equal(last, first.mails[0].mailId);
        // The count covers the whole tab, not the page. Both pages together must show each of
        // these mails, with none lost where they meet.
        Assert.Equal(first.typeCount[(int)E_MAIL_TYPE.POINT], first.mails.Concat(second.mails).DistinctBy(mail => mail.mailId).Count());
        Assert.Empty(List(player, E_MAIL_TYPE.POINT, second.mails[^1].mailId).mails);

        // What was his own already stays, and can be taken as long as it is shown.
        var own = server.Run(static world =>
        {
            world.Get<Mails>().SendOwn(First(world), MailText.Of(TextEnum.MarketMailIncome), Reward.Of(SAPPHIRE, 60));
            return world.Get<Mails>().LettersOf(First(world))[0].Id;
        });
        // By now the gifts have expired, while the player's own income is the one mail left. Its
        // shown expiry must still lie in the future.
        server.Advance(TimeSpan.FromDays(400));
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST, Take(player, last).result);
        var left = List(player, E_MAIL_TYPE.POINT);
        Assert.Equal([1, 0, 0, 0], left.typeCount);
        Assert.True(left.mails.Single().expireAt > server.Run(static world => world.Clock.Epoch));
        Assert.Equal(E_RESULT.SUCCESSED, Take(player, own).result);
    }

    [Fact]
    public void A_stranger_leaves_room_for_the_letters_of_others()
    {
        // The order matters: the friend plays second and is therefore Players[1] below.
        var (writer, friend) = (Play(), Play());
        var reader = server.Give(new() { Serial = "absent", Name = "Absent" });
        server.Run(world => world.Accounts.FindCharacter(reader)!.State<FriendLists>().Friends.Add(new(world.Players[1].Character.Number, 0)));
        var request = new CS_MailSend { receiverName = "Absent", message = "Hello" };
        // Of twelve letters from a stranger, ten are accepted and the last is refused. The
        // friend's twelve must all get through afterwards, although the stranger has used up his
        // share.
        var results = Enumerable.Range(0, 12).Select(_ => writer.Ask<SC_MailSend>(request).result).ToList();
        Assert.Equal((10, E_RESULT.FAILED_STACK_FULL), (results.Count(static result => result == E_RESULT.SUCCESSED), results[^1]));
        Assert.All(Enumerable.Range(0, 12), _ => Assert.Equal(E_RESULT.SUCCESSED, friend.Ask<SC_MailSend>(request).result));
    }

    [Fact]
    public void A_message_reaches_an_absent_player_as_plain_words_under_the_true_name()
    {
        var writer = Play();
        var number = server.Give(new() { Serial = "absent", Name = "Absent" });
        // The receiver is found although his name is written in small letters. The false sender
        // name must be replaced by the true one, and the text cut to 200 characters without
        // brackets or zero characters.
        var forged = new CS_MailSend { receiverName = "absent", senderName = "<text=132300001>", message = "<text=301>\0<size=900>" + new string('a', 10_000) };
        Assert.Equal(E_RESULT.SUCCESSED, writer.Ask<SC_MailSend>(forged).result);
        Assert.Equal(E_RESULT.FAILED_MAIL_FIND_SENDER, writer.Ask<SC_MailSend>(new CS_MailSend { receiverName = "Nobody", message = "Hello" }).result);

        using var reader = new ThinClient();
        reader.LogIn(server, "absent");
        reader.Enter(number);
        var mail = List(reader, E_MAIL_TYPE.MESSAGE).mails[0];
        Assert.Equal(("Player1", 200, mail.mailId), (mail.senderName, mail.message.Length, reader.Wait<SC_MailBoxStatus>().lastMessageMailId));
        Assert.False(mail.message.AsSpan().ContainsAny('<', '>', '\0'));

        var gift = List(reader, E_MAIL_TYPE.POINT).mails[0].mailId;
        // The writer can't delete what lies in another's mailbox. In the reader's own request the
        // gift is passed over, since only messages can be deleted this way.
        Assert.Empty(writer.Ask<SC_MailDeleteMessages>(new CS_MailDeleteMessages { mailIds = [mail.mailId] }).mailIds);
        Assert.Equal([mail.mailId], reader.Ask<SC_MailDeleteMessages>(new CS_MailDeleteMessages { mailIds = [gift, mail.mailId] }).mailIds);
    }

    [Fact]
    public void The_characters_of_an_account_share_one_gift()
    {
        var player = Play();
        // The same serial puts the second character on the first one's account. A single taking
        // must therefore remove the gift for both.
        var twin = server.Give(new() { Serial = "Player1", Name = "Twin" });
        var gift = Assert.Single(List(player, E_MAIL_TYPE.SHARE).mails).mailId;
        Assert.True(TwinSeesGift());
        Assert.Equal(E_RESULT.SUCCESSED, Take(player, gift).result);
        Assert.False(TwinSeesGift());

        bool TwinSeesGift() => server.Run(world => world.Get<Mails>().LettersOf(world.Accounts.FindCharacter(twin)!).Exists(letter => letter.Id == gift));
    }

    /// <summary>
    /// The global prefix is needed because inside this namespace the plain name Server means
    /// Tests.Server.
    /// </summary>
    private static Character First(global::Server.World world) => world.Accounts.FindCharacter("Player1")!;

    /// <summary>
    /// With zero for the last id the list starts at the newest mail. Otherwise it goes on below the
    /// given id.
    /// </summary>
    private static SC_MailList List(ThinClient player, E_MAIL_TYPE type, long below = 0) => player.Ask<SC_MailList>(new CS_MailList { type = type, prevMailId = below });

    private static SC_MailRetrieve Take(ThinClient player, long id, Reward claimed = default) =>
        player.Ask<SC_MailRetrieve>(new CS_MailRetrieve { mailId = id, retrievedInfo = claimed });

    /// <summary>Mails a reward to the first player and returns the mail's id.</summary>
    private long Post(Reward reward) => server.Run(world =>
    {
        world.Get<Mails>().Send(First(world), MailText.Of(TextEnum.Mail_Gift), reward);
        // The newest letter comes first. Sending and reading happen in one call, so no other
        // letter can slip in between.
        return world.Get<Mails>().LettersOf(First(world))[0].Id;
    });
}
