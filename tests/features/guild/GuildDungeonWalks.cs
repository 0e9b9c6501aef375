/*
 * Plays the guild dungeon through the client's own windows with a server at hand: once alone, once
 * with a second player and once with the server's own characters. Each test hands a static method
 * to Walk.Run. That method puts the guild in place through walk.Server.Run, then presses buttons,
 * awaits windows or maps and keeps screens under a name. GoWithMembers and AwaitMap hold the steps
 * that the walks share. Order matters: the guild has to be there and sent to the client before its
 * window opens, and a window has to be awaited before its buttons are pressed.
 */
using Engine;
using Server;
using Tests.Server;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed class GuildDungeonWalks
{
    /// <summary>
    /// The map where the walks start and to which they return, and the map of the first floor.
    /// </summary>
    private const int Field = 1001, Floor = 7801;

    [Fact]
    public void A_member_clears_a_floor_for_his_guild_and_takes_its_reward() => Walk.Run(GuildDungeon);

    [Fact]
    public void Members_go_together_and_fall_together() => Walk.Run(GuildDungeonParty);

    [Fact]
    public void The_servers_characters_come_along_as_members() => Walk.Run(GuildDungeonComrades);

    private static void GuildDungeon()
    {
        using var walk = Walk.InField(new() { Level = 20 }, new() { SeesCutscenes = true });
        walk.Varying = ["<Emblem_"];
        // The guild is made on the server and not through the client's windows, so SendAll has to
        // tell the client of it before the window opens.
        walk.Server.Run(static world =>
        {
            world.Get<GuildJoining>().Found(world.Players[0].Character, "Delvers", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            world.Get<Guilds>().SendAll(world.Players[0]);
        });
        walk.Open<UI_GuildDungeon>(Menu.GuildDungeon);
        walk.StepSeconds(1.5);
        walk.Keep("Floors");

        // The bar still has the tickets after a look into the shop.
        var currencies = UIManager.instance.uiGameSystemTopBar.currencyCollection!.m_currencyWidgets;
        walk.Press(currencies.Single(static widget => widget.Type == CurrencyType.CharacterCash).m_plusButton);
        walk.Await(static () => UIManager.instance.PageController.CurrentPage is UIPage_Shop, "the shop");
        walk.StepSeconds(1);
        walk.Press(Key.Escape);
        walk.Await(static () => UIManager.instance.PageController.CurrentPage is UIPage_Guild, "the way back");
        walk.StepSeconds(1);
        // The collection was read before the shop opened, so this looks at the same widgets again
        // after the way back.
        Assert.Contains(currencies, static widget => widget.Type == CurrencyType.GuildDungeon);
        // Three rounds lead up to the claim below. The first alone keeps screens and waits for
        // automatic play to reach the boss.
        for (var run = 0; run < 3; run++)
        {
            walk.Press(Loaded.First<UI_GuildDungeon>()!.MapListItems.First().m_ButtonEnter);
            walk.Await<UI_GuildDungeonEnter>();
            walk.StepSeconds(1);
            if (run == 0)
                walk.Keep("Entry");
            walk.Press("Solo");
            AwaitMap(walk, Floor);
            walk.Await(() => FieldManager.instance.GuildDungeonController.IsStarted, "the start", seconds: 30);
            walk.StepSeconds(4);
            if (run == 0)
            {
                walk.Keep("Fight");
                // Automatic play finds the boss at the other end of the hall.
                UserDataStorage.BattleInfo.SetToPrimaryPlayType();
                // A health ratio below 1 proves that the character has come to the boss and struck
                // it. The server then kills the monsters, so the round does not hang on the length
                // of the fight.
                walk.Await(static () => MonsterManager.instance.MonstersByFieldObjectID.Values.Any(static boss => boss.LivingData.HealthRatio < 1), "a hit", seconds: 30);
            }
            walk.Server.Run(static world => DungeonRunTests.KillMonsters(world));
            walk.Await<UI_GuildDungeonResultRanking>();
            walk.StepSeconds(1);
            if (run == 0)
                walk.Keep("Result");
            walk.Press("Ok");
            AwaitMap(walk, Field);
            walk.StepSeconds(2);
            // The window may have come back by itself after the return, so it is opened just when
            // it is missing.
            if (!walk.Sees(nameof(UI_GuildDungeon)))
                walk.Open<UI_GuildDungeon>(Menu.GuildDungeon);
            walk.StepSeconds(1.5);
        }
        walk.Keep("Cleared");
        walk.Press("Claim");
        walk.StepSeconds(1.5);
        // A notice that does not exist counts as ended, and so does one that exists but is no
        // longer live.
        walk.Await(static () => Loaded.First<UI_RewardItem_Popup>() is var notice && !(notice.Exists() && notice.IsLive), "the end of the reward's notice", seconds: 10);
        walk.Keep("Claimed");
        walk.Press(Loaded.First<UI_GuildDungeon>()!.m_RankTab.TabButtonList[1]);
        walk.StepSeconds(0.5);
        walk.Keep("Members");

        // The guild's page knows what others have done since.
        var score = walk.Server.Run(static world =>
        {
            var (guild, rankings) = (world.Get<Guilds>().Of(world.Players[0].Character)!, world.Get<Rankings>());
            // Adds 7 without the client's doing and returns the whole score, with whatever it held
            // before, so the page is compared with the server's sum and not with 7.
            rankings.Add(E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK, guild.Record.Realm, guild.Number, 7);
            return rankings.ScoreOf(E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK, guild.Number);
        });
        walk.Server.Advance(TimeSpan.FromMinutes(5));
        walk.Press(Key.Escape);
        walk.Await(() => Loaded.First<UI_GuildBoard_Situation>()!.m_textGuildDungeonRanking.Text.Contains($"{score}", StringComparison.Ordinal), "the new score", seconds: 3);
        var bar = UIManager.instance.uiGameSystemTopBar;
        Assert.NotEqual(bar.m_txtPageCurrentTitle.Text, bar.m_txtPagePrevTitle.Text);

        // A new week begins under his eyes.
        UIManager.instance.PageController.BackToFirst();
        walk.Open<UI_GuildDungeon>(Menu.GuildDungeon);
        walk.StepSeconds(1.5);
        // The window stays open while the week changes, so the contribution has to fall to 0
        // without a fresh opening.
        walk.Server.Advance(TimeSpan.FromDays(7));
        walk.Await(static () => UserDataStorage.GuildDungeonInfo.GetMyContributionInfo().contribution == 0, "the new week", seconds: 5);
    }

    private static void GuildDungeonParty()
    {
        using var walk = Walk.InField(new() { Level = 20 });
        var mate = walk.Meet("Aldis", new() { Level = 16 });
        walk.Server.Run(static world =>
        {
            var joining = world.Get<GuildJoining>();
            // Found returns the new guild, which Admit takes at once. Players[1] is the mate, who
            // must have been met by now.
            joining.Admit(joining.Found(world.Players[0].Character, "Delvers", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]), world.Players[1].Character);
            world.Get<Guilds>().SendAll(world.Players[0]);
        });
        GoWithMembers(walk);
        walk.EnterTogether(mate, Floor, E_INDUN_ENTRY_MODE.GUILD_DUNGEON_PARTY);
        AwaitMap(walk, Floor);
        walk.Await(static () => FieldManager.instance.GuildDungeonController.IsPlaying, "the start", seconds: 30);
        // Awaited before the time runs out, since the later check of the same flag would mean
        // little if the model had not loaded yet.
        walk.Await(static () => CharacterManager.instance.NetPlayers.Exists(static companion => companion.m_enabledParts), "the companion's model");

        // Nobody kills the boss in this walk. Three minutes end the run by time, and the party's
        // result comes before the ranking.
        walk.Server.Advance(TimeSpan.FromMinutes(3));
        walk.Await<UI_DungeonPartyRaidResult>();
        walk.StepSeconds(1);
        walk.Keep("TimeOut");
        Assert.True(CharacterManager.instance.NetPlayers.Single().m_enabledParts, "The fallen companion has gone.");
        walk.Await<UI_GuildDungeonResultRanking>();
        walk.StepSeconds(1);
        walk.Keep("Result");
        walk.Press(Key.Enter);
        AwaitMap(walk, Field);

        // The companion still reads the result.
        UIManager.instance.PageController.BackToFirst();
        // The walker is back in the field while his mate has not left the dungeon, so the
        // invitation has to show a member who is elsewhere.
        GoWithMembers(walk);
        walk.Await<UI_PartyInvitePopup>();
        walk.StepSeconds(1.5);
        walk.Keep("StillThere");
    }

    private static void GuildDungeonComrades()
    {
        using var walk = Walk.InField(new() { Level = 20 });
        walk.NotesScreens = false;
        walk.Server.Run(static world =>
        {
            // Ironvow is not founded here, so it has to exist once Begin has run; otherwise Find
            // gives no guild to join.
            world.Get<GuildLife>().Begin();
            world.Get<GuildJoining>().Admit(world.Get<Guilds>().Find("Ironvow")!, world.Players[0].Character);
            world.Get<Guilds>().SendAll(world.Players[0]);
        });
        GoWithMembers(walk);
        var members = walk.Await<UI_PartyInvitePopup>();
        walk.StepSeconds(1.5);
        // No second client takes part. The automatic selection picks the members, and the walk
        // reaches the floor without anyone answering here.
        walk.Press(members.m_btnAutoSelect);
        walk.StepSeconds(0.5);
        walk.Keep("Members");
        walk.Press(members.m_RequestButton);
        AwaitMap(walk, Floor);
        walk.Await(static () => FieldManager.instance.GuildDungeonController.IsPlaying, "the start", seconds: 30);

        // They fight the boss while he watches.
        walk.Await(static () => MonsterManager.instance.MonstersByFieldObjectID.Values.Any(static boss => boss.LivingData.HealthRatio < 1), "a hit", seconds: 30);
        walk.StepSeconds(8);
        walk.Keep("Fight");
        walk.Server.Run(static world => DungeonRunTests.KillMonsters(world));
        walk.Await<UI_GuildDungeonResultRanking>();
        walk.StepSeconds(1);
        walk.Keep("Result");
    }

    /// <summary>To the question who comes along to the first floor.</summary>
    private static void GoWithMembers(Walk walk)
    {
        walk.Open<UI_GuildDungeon>(Menu.GuildDungeon);
        walk.StepSeconds(1.5);
        // The walks await Floor after this, so the first entry of the list has to be the one that
        // leads to map 7801.
        walk.Press(Loaded.First<UI_GuildDungeon>()!.MapListItems.First().m_ButtonEnter);
        walk.Await<UI_GuildDungeonEnter>();
        walk.StepSeconds(1);
        walk.Press("Party");
    }

    private static void AwaitMap(Walk walk, int map)
    {
        // The scene's number can match while loading still goes on, so both loading flags must
        // agree too. A missing scene compares as null and counts as not yet there.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, $"map {map}");
        walk.StepSeconds(0.5);
    }
}
