/*
 * Drives the game server through a thin client and checks its quest rules, then checks the quest
 * tables for values that would not play well. Play brings in the character. From there a test
 * either sends packets, as a player would, or reaches into the world with server.Run, and reads
 * the outcome with Wait, Ask or TakeAll. Time moves on through Advance or Pass, so limits and
 * daily changes need no real waiting. The helpers at the end of the class look the character up by
 * name, so they need Play to have run first.
 */
using Server;
using Tests.Server;
using static E_RESULT;

namespace Tests.Features;

public class QuestServerTests : ServerTest
{
    /// <summary>
    /// A step's index is its group's index times 100 plus its place in the group: 101010102 is step
    /// 2 of group 1010101, and 101010201 is step 1 of group 1010102.
    /// </summary>
    private const uint TalkToElder = 101010101, CatchEmbers = 101010102, TalkToSmith = 101010103, GatherOre = 101010201;
    private const uint Elder = 10010011, Smith = 10010013, TimedHunt = 101020201, Gathering = 101020101, FestivalLight = 101025101;
    private const int Slime = 120101, Wolf = 120104, LargeSlime = 120102;

    [Fact]
    public void The_story_begins_by_itself_counts_only_what_was_done_and_pays_once()
    {
        var player = Play(new() { Story = 0 });
        // No accept is sent here, so the first step must come from entering the game alone.
        Assert.Equal(TalkToElder, player.Wait<SC_QuestAccept>().stFieldQuestInfo.dwQuestIndex);

        // None of the attempts up to the empty check may finish the step: the Elder is answered
        // from too far away, the Smith is not the one asked for, a refusal is no consent, and a
        // report of 99 is only the client's word.
        MoveTo(new(40, 0, 0));
        Answer(Elder, TalkToElder);
        MoveTo(new(0, 0, -28));
        Answer(Smith, TalkToElder);
        Answer(Elder, TalkToElder, CS_NpcQuestAnswer.Refuse);
        player.Send(Report(TalkToElder));
        // A story step cannot be given up. The answer carries index 0, and the step is still there
        // for the Elder to finish below.
        Assert.Equal(0u, player.Ask<SC_QuestCancel>(new CS_QuestCancel { questIndex = TalkToElder }).questIndex);
        Assert.Empty(player.TakeAll<SC_QuestComplete>());

        MoveTo(new(0, 0, -10));
        Answer(Elder, TalkToElder);
        Assert.Equal(CatchEmbers, player.Wait<SC_QuestComplete>().nextQuestIndex);
        // The wolf is not what this step asks for, so four kills leave the count at 3. The two
        // slimes after that bring it to 5 and finish the step.
        Kill(Wolf, 1);
        Kill(Slime, 3);
        Assert.Equal((CatchEmbers, 3u), AfterKill(world => Character(world).State<QuestLog>().Held[0].Describe() is var info ? (info.dwQuestIndex, info.dwProgressCount) : default));

        Kill(Slime, 2);
        Answer(Smith, TalkToSmith);
        // The second answer arrives when its step is already over. It must bring neither another
        // completion nor a second reward, which is why exactly two completions and one reward are
        // expected.
        Answer(Smith, TalkToSmith);
        Assert.Equal([TalkToSmith, GatherOre], player.TakeAll<SC_QuestComplete>().Select(done => done.nextQuestIndex));
        var reward = Assert.Single(player.TakeAll<SC_QuestCompleteReward>()).invenResult;
        Assert.Equal((200, 200, 150, 150), (reward.fixedCoin, reward.remainCoin, reward.fixedExp, reward.remainExp));

        // Waits with CatchUp after sending, because MoveTo changes the world directly and could
        // otherwise take effect before the answer has been handled.
        void Answer(uint npc, uint step, uint answer = CS_NpcQuestAnswer.Accept)
        {
            player.Send(new CS_NpcQuestAnswer { fieldObjIndex = npc, questIndex = step, answer = answer });
            player.CatchUp();
        }

        void MoveTo(Pos3D place) => server.Run(world => world.Players[0].Actor!.Position = place);
    }

    [Fact]
    public void A_step_that_holds_already_is_passed_at_once()
    {
        var player = Play(new() { Level = 9, Story = 101010602 });
        // Nothing is sent after entering, so only the state the character came with can have
        // finished step 101010602.
        Assert.Equal(101010603u, player.Wait<SC_QuestComplete>().nextQuestIndex);
    }

    [Fact]
    public void What_the_story_collects_counts_also_with_a_full_bag()
    {
        const int CollectTags = 103010201, IronTag = 200001, Axe = 110110;
        var player = Play(new() { Level = 13, Story = CollectTags });
        server.Run(static world =>
        {
            var character = Character(world);
            // The axes must come first: they take up the free slots, so the tags find no room. The
            // tags then come in two grants, 1 and 2, and must still add up for the step.
            Find(Axe, character.State<Bag>().FreeSlots(InventoryOfCharacter.Bag.item));
            Find(IronTag, 1);
            Find(IronTag, 2);

            void Find(int item, int count) => world.Grant(character, E_REWARD_WHY.FIELD_MOB, Reward.Of(E_REWARD_TYPE.ITEM, count, item));
        });
        Assert.Equal(CollectTags + 1u, player.Wait<SC_QuestComplete>().nextQuestIndex);
    }

    /// <summary>The line has held back all his steps, and he runs on.</summary>
    [Fact]
    public void Who_reaches_a_place_on_a_bad_line_has_been_there()
    {
        const uint GoToRocks = 101010501, Rocks = 10010007;
        var player = Play(new() { Level = 9, Story = (int)GoToRocks, Position = new(90, 0, 32) });
        Pass(20);
        // The first position sent after the pause is 100 units from the start, from x 90 to x -10,
        // as if all the steps between had arrived at once.
        Run(-10);
        player.Send(new CS_CharacterRegion { regionType = E_REGION_TYPE.ZONE, regionAction = E_REGION_ACTION.ENTER, regionIndex = Rocks });
        Run(-13);
        Pass(0.5, step: 0.5);
        Run(-20);
        // The client's word that it entered the zone does not finish the step at once. It is
        // finished only during the next Pass, although the positions sent meanwhile have gone on
        // to -20.
        Assert.Empty(player.TakeAll<SC_QuestComplete>());
        Pass(2, step: 0.25);
        Assert.Equal(GoToRocks + 1, player.Wait<SC_QuestComplete>().nextQuestIndex);

        void Run(float x)
        {
            player.Send(new CS_CharacterMove { stPos = new(x, 0, 32), stPosTarget = new(x, 0, 32) });
            player.CatchUp();
        }
    }

    /// <summary>
    /// Each case names the one reason that must be given to a character with default settings.
    /// Gathering + 1 counts as not existing although Gathering itself is known, and GatherOre
    /// belongs to the story, which hands out its steps itself.
    /// </summary>
    [Theory]
    [InlineData(1u, FAILED_NOT_EXIST)]
    [InlineData(Gathering + 1, FAILED_NOT_EXIST)]
    [InlineData(GatherOre, FAILED_PROHIBIT)]
    [InlineData(101080101u, FAILED_PROHIBIT)]
    [InlineData(201020101u, FAILED_WRONG_REALM)]
    [InlineData(101020301u, FAILED_CHARACTER_QUEST_LIMIT)]
    [InlineData(101070101u, FAILED_CHARACTER_QUEST_LIMIT)]
    [InlineData(101035201u, FAILED_CHARACTER_LEVEL_LIMIT)]
    public void What_is_not_open_to_the_character_is_refused(uint step, E_RESULT reason) => Assert.Equal(reason, Accept(Play(), step));

    [Fact]
    public void A_timed_quest_runs_out_unless_its_work_is_done()
    {
        var player = Play();
        // The tuple is evaluated from left to right, so the hunt is already held when Gathering is
        // asked for and meets the limit.
        Assert.Equal((SUCCESSED, FAILED_QUEST_LIMIT), (Accept(player, TimedHunt), Accept(player, Gathering)));
        Kill(Slime, 1);
        // The limit lies 180 seconds after the accept. This compares with the present time, so the
        // clock must not be advanced between the two. The 181 seconds below go just past it.
        Assert.Equal(ServerClock.ToEpoch(server.Now) + 180, player.Wait<SC_QuestProgress>().stFieldQuestInfo.questGroupLimitServerTime);
        server.Advance(TimeSpan.FromSeconds(181));
        Assert.Equal(QUEST_CANCEL_REASON.TIME_EXPIRED, player.Wait<SC_QuestCancel>().cancelReason);

        Assert.Equal(SUCCESSED, Accept(player, TimedHunt));
        // Three slimes finish the work and leave only the report, step TimedHunt + 1, which the
        // same 181 seconds no longer cancel. Reporting twice must still pay once.
        Kill(Slime, 3);
        server.Advance(TimeSpan.FromSeconds(181));
        player.Send(Report(TimedHunt + 1));
        player.Send(Report(TimedHunt + 1));
        Assert.Equal(FAILED_CHARACTER_QUEST_LIMIT, Accept(player, TimedHunt));
        Assert.Single(player.TakeAll<SC_QuestCompleteReward>());
    }

    [Fact]
    public void A_side_quest_of_an_event_can_be_done_once_in_each_of_its_runs()
    {
        var player = Play(new() { Level = 5 });
        Finish();
        Assert.Equal(FAILED_CHARACTER_QUEST_LIMIT, Accept(player, FestivalLight));

        // Older servers did not write down in which run it was.
        server.Run(static world => Character(world).State<QuestLog>().Runs.Clear());
        // One day later it is still the same run, so the quest stays closed even with the record
        // of runs emptied. The six days further on, seven in all, reach the next run.
        server.Advance(TimeSpan.FromDays(1));
        Assert.Equal(FAILED_CHARACTER_QUEST_LIMIT, Accept(player, FestivalLight));

        // Takes away the lists already received, so that the Wait below reads one sent after the
        // new run has begun.
        player.TakeAll<SC_QuestCompleted>();
        server.Advance(TimeSpan.FromDays(6));
        Assert.DoesNotContain(player.Wait<SC_QuestCompleted>().completeBegin, static group => group == FestivalLight / 100);
        Finish();

        void Finish()
        {
            Assert.Equal(SUCCESSED, Accept(player, FestivalLight));
            // Counts a harvest directly in the world, with a filter that lets every target pass.
            // This does step 1, the large slimes do step 2, and the report closes step 3.
            server.Run(static world => world.Get<Quests>().Count(Character(world), QUEST_TARGET.GET_HARVEST, static _ => true));
            Kill(LargeSlime, 3);
            player.Send(Report(FestivalLight + 2));
            Assert.Equal(FestivalLight / 100, Assert.Single(player.Wait<SC_QuestCompleteReward>().completeGroupArr));
        }
    }

    [Fact]
    public void A_festivals_hunt_counts_as_the_repeatable_quest_that_it_is_called()
    {
        const int BacklogOfHunts = 1040207, LampOil = 1010351;
        var player = Play(new() { Level = 5 });
        // Both groups must be held before the kills. The hunt in the backlog then shows 1 for the
        // finished LampOil quest, not 3 for the slimes.
        server.Run(static world => ((int[])[BacklogOfHunts, LampOil]).ToList().ForEach(group => world.Get<Quests>().Begin(world.Players[0], group)));
        Kill(Slime, 3);
        player.Send(Report(LampOil * 100 + 2));
        Assert.Equal(1u, player.Wait<SC_QuestProgress>(static progress => progress.stFieldQuestInfo.dwQuestIndex == BacklogOfHunts * 100 + 1).stFieldQuestInfo.dwProgressCount);
    }

    [Theory]
    [InlineData(1010251, 610103)]
    [InlineData(1010351, 610011)]
    [InlineData(1010751, 580102)]
    public void A_festivals_quest_counts_as_what_its_title_calls_it(int group, int achievement)
    {
        Play(new() { Level = 5 });
        server.Run(world =>
        {
            var (quests, character) = (world.Get<Quests>(), Character(world));
            quests.Begin(world.Players[0], group);
            // Pushes the newest step on by 99 of whatever it asks for until no step is left. A
            // step that such a count does not finish would keep this loop running forever.
            while (quests.CurrentSteps(character).LastOrDefault() is { } step)
                quests.Count(character, step.TargetType, static _ => true, 99);
            Assert.Equal(1, character.State<AchievementBook>().Counts.GetValueOrDefault(achievement));
        });
    }

    [Fact]
    public void Dailies_are_renewed_for_cash_finished_for_tickets_and_drawn_again_each_day()
    {
        var player = Play(new() { Level = 6, Cash = 70, Rewards = [Reward.Of(E_REWARD_TYPE.TICKET, 5, (int)E_TICKET_TYPE.DAILY_QUEST_CLAER)] });
        var list = player.Wait<SC_QuestAcceptableDaily>();
        Assert.Equal((4, 20), (list.receiveToday, list.renewalCash));
        // The amount sent must match the current price. 1 is wrong, 20 and 40 are paid, and the
        // fourth request meets the limit. Of the 70 cash, 70 - 20 - 40 = 10 remain, as checked
        // below.
        Assert.Equal([FAILED_WRONG_INPUT1, SUCCESSED, SUCCESSED, FAILED_QUEST_LIMIT], ((int[])[1, 20, 40, 60]).Select(cash =>
            player.Ask<SC_QuestAcceptableDaily>(new CS_QuestAcceptableDaily { reqUseCharCash = cash }).eResult).ToList());

        Assert.Equal(4u, player.Ask<SC_QuestComplete>(new CS_DailyQuestClear()).completeGroupCount);
        Assert.Equal(10, player.Wait<SC_QuestAcceptableDaily>().remainCharCash);
        Assert.Equal(0u, player.Ask<SC_QuestComplete>(new CS_DailyQuestClear()).completeGroupCount);

        server.Advance(TimeSpan.FromDays(1));
        list = player.Wait<SC_QuestAcceptableDaily>(next => next.renewalSeq == 0);
        // The new day has brought new dailies but no new tickets, so nothing is finished this
        // time.
        Assert.Equal(0u, player.Ask<SC_QuestComplete>(new CS_DailyQuestClear()).completeGroupCount);
        Assert.Equal(SUCCESSED, Accept(player, list.groupArr[0] * 100 + 1));
        server.Advance(TimeSpan.FromDays(1));
        Assert.Equal(QUEST_CANCEL_REASON.DAILY_RESET, player.Wait<SC_QuestCancel>().cancelReason);

        // What is only left to be handed in is one of the next day's.
        var done = player.Wait<SC_QuestAcceptableDaily>().groupArr[0];
        Assert.Equal(SUCCESSED, Accept(player, done * 100 + 1));
        // Finishes the work but does not hand it in. Unlike the daily cancelled above, this one
        // survives the change of day, comes first in the new list and is one of its four.
        server.Run(world => world.Get<Quests>().Count(Character(world), world.Get<Quests>().CurrentSteps(Character(world)).Last().TargetType, static _ => true, 99));
        server.Advance(TimeSpan.FromDays(1));
        list = player.Wait<SC_QuestAcceptableDaily>();
        Assert.Equal((4, done), (list.receiveToday, list.groupArr[0]));
        player.Send(Report(done * 100 + 2));
        // The filter passes over the reward of the dailies finished for tickets earlier.
        Assert.Equal(done, Assert.Single(player.Wait<SC_QuestCompleteReward>(static reward => !reward.isForceComplete).completeGroupArr));
    }

    /// <summary>
    /// The count starts at a capacity of 10 and a cycle lasts 10 minutes. With 3 spent, 25 minutes
    /// give back two, so 9, with 300 seconds left of the third cycle. Tickets above the capacity
    /// are kept, but no cycle runs.
    /// </summary>
    [Theory]
    [InlineData(-3, 9, 7, 60)]
    [InlineData(-3, 25, 9, 300)]
    [InlineData(-3, 600, 10, 0)]
    [InlineData(5, 600, 15, 0)]
    public void Tickets_come_back_one_in_each_cycle_up_to_their_capacity(int change, int minutes, int count, int secondsToNext)
    {
        Play();
        server.Run(world => world.Get<Tickets>().Add(Character(world), E_TICKET_TYPE.QUEST, change));
        server.Advance(TimeSpan.FromMinutes(minutes));
        var info = AfterKill(world => world.Get<Tickets>().Describe(Character(world), E_TICKET_TYPE.QUEST));
        Assert.Equal((count, secondsToNext), (info.tickets, info.remainSeconds));
    }

    /// <summary>Below its level nothing counts, but its tickets are spent.</summary>
    [Fact]
    public void Whom_the_story_has_led_to_a_hunt_is_old_enough_for_it() => server.Run(static world =>
    {
        var groups = world.Tables.Rows<QuestGroupData>();
        foreach (var hunt in groups.Where(static group => group.QuestType == QUEST_TYPE.REPEATABLE))
        {
            // Adds up only story rewards of the hunt's realm, up to and including the group that
            // opens it. Experience from kills or side quests is left out, so this is the least a
            // player can have.
            var experience = groups.Where(group => group.QuestType == QUEST_TYPE.MAIN && group.RealmIndex == hunt.RealmIndex && group.QuestGroupIndex <= hunt.ConditionQuestGroup).Sum(static group => group.RewardExp);
            // Each threshold reached, even exactly, adds a level to the first. With thresholds of
            // 100 and 300, an experience of 300 would give level 3.
            var level = 1 + world.Tables.Rows<CharacterLevelData>().Count(row => row.TotalExp <= experience);
            Assert.True(level >= hunt.ProgressConditionLevel, $"{hunt.QuestGroupName}: level {level}");
        }
    });

    /// <summary>Whoever has just done that one would fall to the first enemy of a much harder one.</summary>
    [Fact]
    public void A_side_quest_asks_for_little_more_than_the_one_that_opens_it() => server.Run(static world =>
    {
        const int NewCharacter = 150;
        foreach (var quest in world.Tables.Rows<QuestGroupData>().Where(static group => group is { QuestType: QUEST_TYPE.SUB, ConditionQuestGroup: not 0 }))
        {
            // Weak or unrated openers are raised to 150, so a quest behind one may ask for up to
            // 187.5. Behind one of 400 the bound is 500.
            var before = Math.Max(NewCharacter, world.Tables.Find<QuestGroupData>(quest.ConditionQuestGroup)!.RequiredPowerMin);
            Assert.True(quest.RequiredPowerMin <= 1.25f * before, $"{quest.QuestGroupName}: {quest.RequiredPowerMin} after {before}");
        }
    });

    /// <summary>The picture in a quest's details has 1.4 points for each metre of a field.</summary>
    [Fact]
    public void The_mark_in_a_quests_details_lies_where_it_leads() => server.Run(static world =>
    {
        foreach (var group in world.Tables.Rows<QuestGroupData>().Where(static group => group.WorldMapIconX != 0))
        {
            // A mark at 140 points lies at 100 metres. The picture's Y stands for the field's Z.
            // Only the group's first step is looked at, and one without zones passes.
            var (map, mark) = (world.Tables.Find<SceneData>(group.RefMapIndex)!, new System.Numerics.Vector2(group.WorldMapIconX, group.WorldMapIconY) / 1.4f);
            var zones = world.Tables.Rows<QuestRawData>().First(step => step.RefQuestGroupIndex == group.QuestGroupIndex).Zones;
            Assert.True(zones.Count == 0 || world.Tables.Rows<ZoneData>(map).Any(zone => zones.Contains(zone.ID)
                && System.Numerics.Vector2.Distance(mark, new(zone.Position.X, zone.Position.Z)) <= zone.ZoneRadius), group.QuestGroupName);
        }
    });

    /// <summary>
    /// The type is written out from global:: because inside the Tests namespace the name Server
    /// would mean Tests.Server.
    /// </summary>
    private static Character Character(global::Server.World world) => world.Accounts.FindCharacter("Player1")!;

    /// <summary>
    /// Always claims a count of 99, so a report that finishes unfinished work would show that the
    /// server believes the client.
    /// </summary>
    private static CS_QuestProgress Report(uint step) => new() { stFieldQuestInfo = new() { dwQuestIndex = step, dwProgressCount = 99 } };

    private static E_RESULT Accept(ThinClient player, uint step) => player.Ask<SC_QuestAccept>(new CS_QuestAccept { questIndex = step }).ifFailThenTheReason;

    /// <summary>
    /// Raises each kill as a deed of its own, without any monster having to stand in the field or
    /// be fought.
    /// </summary>
    private void Kill(int monster, int count)
    {
        for (var i = 0; i < count; i++)
            server.Run(world => world.Raise(new Deed(Character(world), DeedKind.Killed, monster)));
    }
}
