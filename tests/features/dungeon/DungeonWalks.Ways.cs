/*
 * Plays a simulated player through dungeons by pressing the client's own windows while a server
 * runs beside it, and checks matchmaking, repeated runs, portals, story entries and the way home.
 * Each fact hands a static method to Walk.Run, and that method opens its own Walk with the
 * character it needs. Changes are made on the server through walk.Server.Run and then awaited on
 * the client, since the two do not change in the same instant. AwaitMap marks the stages of a
 * walk: a step after it may count on a loaded map and on a run that is not already complete.
 */
using Brask.UI;
using System.Numerics;
using Engine;
using Server;
using Tests.Features;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed partial class DungeonWalks
{
    /// <summary>
    /// Beasts, Embers and Canyon are compared with the number of the client's scene. Embers also
    /// finds the entry record on the server and the event rule on the client, so one number has to
    /// fit all three.
    /// </summary>
    private const int Beasts = 4301, Embers = 4401, Canyon = 1003, StoryStep = 103010701;

    [Fact]
    public void A_party_of_bots_fights_through_an_elite_dungeon_and_is_matched_again() => Walk.Run(EliteDungeon);

    [Fact]
    public void An_event_dungeon_is_played_until_its_entries_are_used_up() => Walk.Run(EventDungeon);

    [Fact]
    public void A_portal_leads_in_at_once_and_the_exit_back_before_it() => Walk.Run(DungeonPortal);

    [Fact]
    public void The_story_leads_in_without_a_ticket_and_offers_no_second_run() => Walk.Run(DungeonQuest);

    [Fact]
    public void Who_waits_for_a_match_is_asked_before_a_result_leads_him_out_of_the_queue() => Walk.Run(QueuedInDungeon);

    private static void QueuedInDungeon()
    {
        // The number serves twice: as the goal of the match, and as the map that proves at the end
        // that he was still in the queue.
        const int Raid = 4701;
        using var walk = Walk.InField(new() { Level = 24 }, WalkSetup.Unseen with { HasConflicts = true });
        walk.Press(OpenCard(walk, walk.Open<UI_AttributeDungeon>(Menu.EliteDungeon), 0).m_partyRepeatEnter);
        AwaitMap(walk, Beasts);

        // On his way to the next round he passes a field in which a holy war is called out. He takes part in each, but not now.
        Configuration.AutoHolyWarMatch = true;
        HolyWarWalks.AdvanceTo(walk, -500);
        KillAll(walk);
        // The field is awaited before Beasts, so that the second wait can only be met by a new
        // round and not by the one just finished.
        AwaitMap(walk, Field);
        AwaitMap(walk, Beasts);
        KillAll(walk);
        walk.Await<UI_GameResult_Dungeon>();
        walk.StepSeconds(1);
        // The match begins while the result is open, so the queue is already running when the
        // result's button would lead him out.
        PartyMatchingManager.instance.StartAutoMatch(PartyMatchingManager.PartyMatchTypes.DungeonPartyRaid, Raid);
        walk.StepSeconds(1);
        walk.Press("ToField");
        walk.Confirm(TextEnum.Dungeon_AskEndRepeat);
        walk.Await<UI_BMessageBox>();
        // Two questions come in turn. The first, about the repetition, was agreed to; this one is
        // refused, so he stays in the queue and the raid's map still opens.
        walk.Press("m_uiButtonCancel");
        AwaitMap(walk, Raid);
        Assert.Equal(QuestManager.AutoRepeatState.none, QuestManager.instance.AutoRepeat);
    }

    private static void EliteDungeon()
    {
        // Of the recommended level, in gear that everybody finds by then: so he stands the marked blows, which automatic play does not avoid.
        using var walk = Walk.InField(new() { Level = 15, Gear = [110120, 110121, 110122, 110123, 110124, 110127] }, new() { SeesCutscenes = true });
        // No two fights bring the same time and stars.
        walk.Varying = [.. FoundGear, "<Dungeon_StarPlace>", "%(", "クリアタイム", "省電力モード"];
        var list = walk.Open<UI_AttributeDungeon>(Menu.EliteDungeon);
        walk.Keep("List");
        walk.Press(list.m_UiProperties.m_PresetPopupBtn);
        var preset = walk.Await<UI_Preset_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("Preset");
        walk.Press(Key.Escape);
        // The popup has to be gone before a row is pressed, as it lies over the list.
        walk.Await(() => !preset.Exists(), "the list");
        var entry = OpenCard(walk, list, 0);
        walk.Keep("Entry");
        Assert.DoesNotContain(TextEnum.Dungeon_InstantClear.Text(), entry.m_perfectClearText.Text, StringComparison.Ordinal);
        walk.Press(entry.m_playPartyAuto);
        walk.StepSeconds(2);
        walk.Keep("Matching");
        AwaitMap(walk, Beasts);
        walk.StepSeconds(3);
        walk.Keep("Start");
        Assert.Equal(E_SQUAD_TYPE.DUNGEON_SUQAD, PartyManager.instance.PlayerSquadType);

        walk.Open<UI_QuestPage>(UI_PlayButtonSystem.ShortcutMenuItems.Quest);
        walk.Keep("QuestBook");
        walk.Press(Key.Escape);
        // FightThrough leaves the frame at 0.1 seconds, so the rest of this walk goes on in coarse
        // steps.
        var result = FightThrough(walk);
        walk.Keep("Result");
        walk.Press(result.m_uiRetryPartyButton);
        AwaitMap(walk, Field);
        Assert.True(walk.Sees(nameof(UI_PartyMatchWaiting)));
        // The second entry brings the tickets down to 1. The count is awaited before the map,
        // while he may still be in the field.
        walk.Await(() => DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.ELITE_DUNGEON) == 1);
        AwaitMap(walk, Beasts);
        Leave(walk, Field);
        walk.Await<UI_AttributeDungeon>();
        walk.Keep("Back");
    }

    [Fact]
    public void Gear_that_was_put_on_in_a_dungeons_own_preset_is_offered_again_at_home() => Walk.Run(OwnPreset);

    private static void OwnPreset()
    {
        const int RareAxe = 110120, Town = 1002;
        using var walk = Walk.InField(new() { Level = 16, Map = Town }, WalkSetup.Unseen);
        // Another preset is bound before he enters. What he puts on inside goes there, and so the
        // axe is gone from his hand when he is back in the town.
        PresetHandler.ChangeBindPreset(1, E_CHARACTER_PRESET_TYPE.B_TYPE, PresetHandler.ChangedBindPresetType.NONE);
        walk.Press(OpenCard(walk, walk.Open<UI_AttributeDungeon>(Menu.EliteDungeon), 0).m_playPartyAuto);

        // While he waits for the others, a click in the town counts at once.
        walk.Await(static () => !Loaded.First<UI_DungeonEnter>().Exists(), "the town", seconds: 5);
        // The point lies three lengths ahead and one to the right, near enough to walk to but not
        // under his own figure.
        walk.Click(walk.Player.Owner.Position + 3 * walk.Player.Owner.Forward + walk.Player.Owner.Right);
        Assert.True(((PlayerController)walk.Player.Controllers.BController).IsWalkingToClick);
        AwaitMap(walk, Beasts);
        BagWalks.Grant(walk, RareAxe);
        walk.Press("WearOffer");
        walk.Await(WearsAxe, "the axe");
        Leave(walk, Town);
        Assert.False(WearsAxe());
        // The dungeon list opens again on the way back, so the pages are closed down to the first
        // before the offer is pressed.
        UIManager.instance.PageController.BackToFirst();
        walk.StepSeconds(1);
        walk.Press("WearOffer");
        walk.Await(WearsAxe, "the axe at home");

        bool WearsAxe() => walk.Player.CharacterData.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WEAPON)!.index == RareAxe;
    }

    private static void EventDungeon()
    {
        using var walk = Walk.InField(new() { Level = 18 });
        walk.Server.Run(static world =>
        {
            // Three entries are already on record, so the two runs of the loop below are the
            // fourth and the fifth.
            var record = world.Players[0].Character.State<DungeonLog>().RecordOf(Embers);
            (record.Entries, record.ResetsAt) = (3, world.Clock.NextDay);
        });
        var lobby = walk.Open<UI_EventDungeonStage>(Menu.EventDungeon);
        walk.Keep("Lobby");
        walk.Press(Walk.Row(lobby.m_EventScroll, 0));
        var tabs = walk.Await<UI_EventDungeon>().m_DungeonTypeTab.TabButtonList;
        walk.StepSeconds(1.5);
        walk.Press(tabs[UIPage_EventDungeon.RaidTab]);
        walk.Press(tabs[UIPage_EventDungeon.AttributeTab]);
        walk.Keep("Event");
        walk.Press(Walk.Row(Loaded.First<UI_EventAttributeDungeon>()!.m_AttributeDungeonScroll, 0));
        var entry = walk.Await<UI_DungeonEnter>();
        walk.Keep("Entry");
        walk.Press(entry.m_partyRepeatEnter);
        for (var run = 4; run <= 5; run++)
        {
            // Both runs are on the same map, so only the count tells the second from the first: it
            // goes from 3 to 4 by the press above, and to 5 by the repetition alone.
            walk.Await(() => UserDataStorage.IndunInfo.Value.GetEntryInfoByMapIndex(Embers)!.EnteredCount == run);
            AwaitMap(walk, Embers);
            KillAll(walk);
            walk.Await<UI_GameResult_Dungeon>();
        }

        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(1);
        walk.Keep("UsedUp");
        Assert.Equal(TextEnum.Dungeon_CannotRepeat.Text(), Loaded.First<UI_GameResult_Dungeon>()!.m_TextPartyRepeatWaitSecond.Text);
        Agree(walk);
        AwaitMap(walk, Field);
        walk.Await<UI_EventDungeon>();
        walk.Keep("Back");
        walk.Press(Loaded.First<UI_EventAttributeDungeon>()!.m_starReward.m_rewardReceive);
        var reward = walk.Await<UI_RatingReward>();
        walk.StepSeconds(1);
        walk.Press(reward);
        walk.Await(() => !reward.Exists());

        // The card stays, and tells when the entries come back.
        walk.Press(Key.Escape);
        walk.Press(Walk.Row(walk.Await<UI_EventDungeonStage>().m_EventScroll, 0));
        Assert.True(walk.Await<UI_EventDungeon>().m_DungeonTypeTab.TabButtonList[UIPage_EventDungeon.AttributeTab].Owner.Active);
        // The rule is held while he leaves and comes back. The same object must first report the
        // limit and later report none, without being looked up again.
        var embers = EventDungeonManager.instance.GetEventDungeonRuleData(Embers)!;
        Assert.True(embers.IsEnterCountLimited);

        // The entries come back while he is away.
        SceneManager.ReturnToCharacters();
        // The button is awaited before the clock moves, so the day changes while he is out of the
        // world.
        var characters = walk.Await<UI_CharacterCreate>(static window => window.m_characterInfo.m_btnSelect.IsUsable);
        walk.Server.Advance(TimeSpan.FromDays(1));
        walk.Press(characters.m_characterInfo.m_btnSelect);
        walk.AwaitField();
        Assert.False(embers.IsEnterCountLimited);

        // Midnight is no news where nothing opens or closes.
        walk.Await<UI_DailyReward>();
        walk.StepSeconds(1);
        walk.Press(Key.Escape);
        walk.Open<UI_EventDungeonStage>(Menu.EventDungeon);
        // The date is taken before the clock moves. Waiting for the client to pass it keeps the
        // last check from succeeding merely because midnight has not reached the client yet.
        var today = NetworkManager.ServerNow.Date;
        walk.Server.Advance(TimeSpan.FromDays(1));
        walk.Await(() => NetworkManager.ServerNow.Date > today);
        walk.StepSeconds(1);
        Assert.False(walk.Sees(TextEnum.Dungeon_EventChanged.Text()));
    }

    private static void DungeonPortal()
    {
        using var walk = Walk.InField(new() { Level = 13, Map = Canyon, Position = new(47, 0.5f, 37) });
        Bystanders.Remove(walk);
        walk.Keep("Portal");
        // The key is held for as long as the wait runs, so walking into the portal is all he does
        // to enter.
        walk.Hold(Key.S, () => walk.Await(() => ClientLoading.IsLoading, seconds: 10));
        AwaitMap(walk, Forge);
        // The portal costs one ticket. DungeonQuest, which enters without paying, ends with 5.
        Assert.Equal(4, Tickets);

        // Who falls stands up again.
        Fall();
        walk.Keep("Fallen");
        walk.Press("ReviveHere");
        walk.Await(() => !CharacterManager.instance.Player!.IsDie());
        walk.StepSeconds(2);
        walk.Keep("Revived");

        // Or he leaves, and is asked no more than that.
        Fall();
        // Both windows have a button named Leave, so the window's name before the slash tells
        // which one is meant.
        walk.Press("UI_GameResult_Popup/Leave");
        walk.Press("UI_Exit_Popup/Leave");
        AwaitMap(walk, Canyon);
        walk.Keep("Back");
        // He set out 5 from this point, at 37 against 42. A distance of 11 to 15 therefore shows
        // that he was put down elsewhere, and not on his old place.
        Assert.InRange(Vector3.Distance(CharacterManager.instance.Player!.Owner.Position, new(47, 0.5f, 42)), 11, 15);

        // Takes exactly the health he has left, so it works again after a revival. The blow needs
        // a monster to come from: First throws if none is left on the map.
        void Fall()
        {
            walk.Server.Run(world =>
            {
                var hero = world.Players[0].Actor!;
                world.Get<Vitals>().Hurt(hero, hero.Host.Actors.OfType<Monster>().First(), hero.Health, isShown: false);
            });
            walk.Await<UI_GameResult_Popup>();
            walk.StepSeconds(1);
        }
    }

    private static void DungeonQuest()
    {
        using var walk = Walk.InField(new() { Level = 15, Map = Canyon, Story = StoryStep });
        var story = new StoryPlayer(walk);
        story.PlayUntil(() => walk.Sees("UI_DungeonEnter"));
        walk.Keep("Quest");

        // Who puts it off stays there, and does not run off to the next monster.
        walk.Press("UI_DungeonEnter/Close");
        walk.Await(static () => QuestManager.instance.UserTargetQuest is null, "the end of his quest", seconds: 3);
        walk.StepSeconds(0.5);
        Assert.Equal(BattlePlayType.Manual, UserDataStorage.BattleInfo.PlayType.Value);
        // The same player goes on with the story from where he was stopped, and this time lets it
        // lead him in.
        story.PlayUntil(() => Map == Forge);
        AwaitMap(walk, Forge);
        KillAll(walk);
        Assert.False(walk.Await<UI_GameResult_Dungeon>().m_uiRetryButton.Owner.Active);
        // All 5 tickets are still there, so the story's entry took none.
        Assert.Equal(5, Tickets);
    }

    /// <summary>
    /// Gives up a run that is still going on, which brings one more question than leaving after a
    /// fall does. The field is the map he came from, so it differs from walk to walk.
    /// </summary>
    private static void Leave(Walk walk, int field)
    {
        walk.Press("LeaveRun");
        walk.Press("UI_Exit_Popup/Leave");
        Agree(walk);
        AwaitMap(walk, field);
    }
}
