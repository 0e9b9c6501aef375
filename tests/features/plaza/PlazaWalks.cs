/*
 * Walks through the plaza's screens as one client player, whose clicks and keys go through Walk,
 * while a ThinClient on the same server is the other person. The facts hand a private scenario to
 * Walk.Run. Plaza opens the rumours, lets GiveFeast buy a feast, raises a deed of the neighbour
 * and then lets Congratulate collect the reward for it, so these steps depend on their order. In
 * the world the walked player is Players[0] and the neighbour Players[1], because the walk begins
 * first.
 */
using Engine;
using Server;
using Tests.Server;

namespace Tests;

public sealed class PlazaWalks
{
    private const int GuildFeast = 250001, RealmFeast = 250002;

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;
    private static IndicatorState Dot => IndicatorManager.GetIndicatorState(IndicatorTarget.Plaza);

    [Fact]
    public void A_player_hears_rumours_gives_a_feast_and_congratulates_another() => Walk.Run(Plaza);

    [Fact]
    public void A_guilds_feast_ends_for_who_is_expelled_and_welcomes_who_joins() => Walk.Run(ExpelledFromFeast);

    private static void ExpelledFromFeast()
    {
        using var walk = Walk.InField(new() { Level = 15 });
        using var master = new ThinClient();
        master.Play(walk.Server, new() { Serial = "m", Name = "Master", Level = 15, Cash = 200 });
        master.Ask<SC_GuildCreate>(new CS_GuildCreate { guildName = "Wolves", categoryArr = [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE] });
        Join();

        walk.Open<UI_Plaza>(MainMenuListType.Plaza);
        // The first entry is the guild's feast. The same object is watched to the end, so it has
        // to change its state while the screen stays open.
        var feast = walk.Await<UI_Plaza_YesterdaysNews>().plazaBuffs[0];
        Assert.Equal(E_RESULT.SUCCESSED, master.Ask<SC_PlazaFeastBuy>(new CS_PlazaFeastBuy { feastIndex = GuildFeast, buyingMsg = "" }).result);
        walk.Await(() => feast.m_plazaBuffState == E_PLAZA_BUFF_STATE.E_PLAZA_ALREADY_BUY);

        master.Ask<SC_GuildMemberKick>(new CS_GuildMemberKick { charNo = Account.SelectedCharacterNumber });
        walk.Await(() => feast.m_plazaBuffState == E_PLAZA_BUFF_STATE.E_PLAZA_NOT_JOIN_GUILD);

        // The feast still runs when he comes back, so the entry returns to bought without another
        // purchase.
        Join();
        walk.Await(() => feast.m_plazaBuffState == E_PLAZA_BUFF_STATE.E_PLAZA_ALREADY_BUY);

        // Admits the walked player straight in the world, without an application. The guild must
        // exist by then. It waits for the client to know of the guild, or the next step would
        // start too early.
        void Join()
        {
            walk.Server.Run(static world => world.Get<GuildJoining>().Admit(world.Get<Guilds>().Find("Wolves")!, world.Players[0].Character));
            walk.Await(() => UserDataStorage.GuildInfo.Value.IsJoinedGuild());
        }
    }

    private static void Plaza()
    {
        // A feast costs 100 here: the popup in GiveFeast takes the 30 of Cash first and the other
        // 70 from the rewarded 200.
        using var walk = Walk.InField(new() { Cash = 30, Rewards = [Reward.Of(E_REWARD_TYPE.USER_CASH, 200)] });
        using var neighbour = new ThinClient();
        neighbour.Play(walk.Server, new() { Serial = "n", Name = "Neighbour", Level = 19 });

        walk.Open<UI_Plaza>(MainMenuListType.Plaza);
        var rumors = walk.Await<UI_Plaza_YesterdaysNews>();
        walk.Press("Bard");
        walk.Await(() => rumors.contentText.Text is "214" or "18,650", seconds: 6);
        walk.Keep("Rumour");

        GiveFeast(walk, rumors);
        // The neighbour receives the very text that was typed into the purchase popup.
        Assert.Equal("Cheers", neighbour.Wait<SC_PlazaFeastOffered>().buyingMsg);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        // The plaza is left before the deed is raised, so that the news finds the player
        // elsewhere.
        UIManager.instance.PageController.BackTo(1);
        walk.StepSeconds(1);

        walk.Server.Run(world => world.Raise(new Deed(world.Players[1].Character, DeedKind.ReachedLevel, 20)));
        walk.StepSeconds(1);
        walk.Keep("Alarm");
        Congratulate(walk);

        // The host as a model.
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        // Set before the plaza opens again. Once it is closed, the preview system has to be off,
        // or the model would go on being drawn.
        PlazaManager.instance.use3DNpc = true;
        walk.Open<UI_Plaza>(MainMenuListType.Plaza);
        walk.Keep("Model");
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        Assert.False(UIManager.instance.PreviewSystem.Enabled);
    }

    private static void GiveFeast(Walk walk, UI_Plaza_YesterdaysNews rumors)
    {
        var (guild, realm) = (rumors.plazaBuffs[0], rumors.plazaBuffs[1]);
        // He is in no guild, so the button answers with a message. It must be cancelled before the
        // realm's entry can be pressed.
        walk.Press(guild.enableGO.GetBelow<Button>()!);
        Assert.Equal(TextEnum.PLAZA_MSG_29.Text(), walk.Await<UI_BMessageBox>().TextContents);
        walk.Press("m_uiButtonCancel");

        walk.Press(realm.buffItemImg);
        walk.StepSeconds(0.5);
        walk.Keep("Buff");
        walk.Press(Key.Escape);

        walk.Press(realm.enableGO.GetBelow<Button>()!);
        var popup = walk.Await<UI_BuyBuffItem_Plaza>();
        walk.Press(popup.m_msgInputField);
        walk.Type("Cheers");
        walk.Keep("Purchase");
        Assert.Equal(("30", "70"), (popup.m_priceText.Text, popup.m_userCashText.Text));
        walk.Press("Confirm");

        var banner = walk.Await<UI_PlazaMessage>();
        walk.StepSeconds(1);
        walk.Keep("Feast");
        // 200 - 70 = 130 in the client's account, and the server must have put the feast's state
        // on the actor as well.
        Assert.Equal((E_PLAZA_BUFF_STATE.E_PLAZA_ALREADY_BUY, 130), (realm.m_plazaBuffState, Account.GetCurrency(E_PRICE_TYPE.CASH)));
        Assert.Contains(walk.Server.Run(world => world.Players[0].Actor!.States.ToArray()), state => state.Row.Index == RealmFeast);
        walk.Await(() => !banner.Exists(), seconds: 6);
        walk.Keep("FeastGiven");
    }

    private static void Congratulate(Walk walk)
    {
        UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.PLAZA, null, -1, false);
        var list = walk.Await<UI_PlazaNews>();
        walk.StepSeconds(1);
        walk.Keep("News");
        Assert.Equal(IndicatorState.Attention, Dot);

        // The rows are collected into a list before the first press, since taking a reward can
        // change what the query finds. Each reward popup must be gone before the next press.
        foreach (var row in list.Owner.GetAllBelow<UI_PlazaNews_ListItem>().Where(row => row.m_ButtonReceiveReward.IsLive).ToList())
        {
            walk.Press(row.m_ButtonReceiveReward);
            var reward = walk.Await<UI_RewardItem_Popup>();
            walk.Await(() => !reward.Exists(), seconds: 3);
        }
        Assert.Equal((IndicatorState.No, 500, 1), (Dot, Account.GetCurrency(E_PRICE_TYPE.COIN), PlazaManager.instance.GetPlazaNewsList()[0].m_plazaNews.congratsCount));
        walk.Keep("Congratulated");

        // Who has the list open sees what comes in.
        var rows = list.Owner.GetAllBelow<UI_PlazaNews_ListItem>().Count(static row => row.IsLive);
        // The row count was taken just before this deed, so exactly one more live row is expected
        // without opening the list again.
        walk.Server.Run(static world => world.Raise(new Deed(world.Players[1].Character, DeedKind.ReachedLevel, 30)));
        walk.Await(() => list.Owner.GetAllBelow<UI_PlazaNews_ListItem>().Count(static row => row.IsLive) == rows + 1, "the next news", seconds: 3);

        walk.Press("Help");
        walk.Await<UI_BMessageBox_Help>();
        walk.Keep("Help");
        walk.Press(Key.Escape);
    }
}
