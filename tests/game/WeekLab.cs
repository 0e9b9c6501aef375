using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;
using BNLib;
using Engine;
using Server;
using Tests.Features;
using Tests.Server;

namespace Tests;

/// <summary>
/// A week of the world with heroes who take part: automatic play follows their quests, and between they run their errands and join
/// each contest, with other players of both realms. It ends with a table of all that they got, from what, and where it went, and
/// fails with whatever held them up. Not among the tests of every day:
/// <c>./test -method "*WeekLab*" -explicit only</c> writes to <c>build/balance/</c>.
/// </summary>
public class WeekLab
{
    private const int Days = 7, SecondsOfPlay = 2400, BetweenChores = 600, SecondsOfContest = 60, MostSeconds = 3600, MostTries = 3, MostRounds = 10;

    private const int FieldOfTarsk = 1001, FieldOfHollin = 2001, Border = 3001, LevelOfBorder = 20;

    /// <summary>Those of each day: over the week he comes to all.</summary>
    private const int ContestsPerDay = 4;

    /// <summary>What quests ask for there. He has his hours for that, so it counts as done.</summary>
    private static readonly List<CONTENTS_ACTION> Elsewhere =
    [
        CONTENTS_ACTION.INFILTRATION_PLAY, CONTENTS_ACTION.INFILTRATION_CLEAR, CONTENTS_ACTION.WEEKDAY_DUNGEON_PLAY, CONTENTS_ACTION.WEEKDAY_DUNGEON_CLEAR, CONTENTS_ACTION.ENTER_ELITE_DUNGEON,
        CONTENTS_ACTION.ARENA_PVP_RANKED_PLAY, CONTENTS_ACTION.ARENA_PVP_WIN, CONTENTS_ACTION.ARENA_COLOSSEUM_WIN, CONTENTS_ACTION.TOWER_SINGLE_DUNGEON_CLEAR,
    ];

    private static readonly string[] Closing =
        ["UI_BMessageBox/m_uiButtonOk", "UI_DuringRestPopup/Ok", "ConflictRewardOk", "BossRewardOk", "ReviveNear", "ReviveCamp", "ReviveHere", "WearOffer", "UI_AwakenComplete/Ok"];

    /// <summary>Of both realms. Each has a server of his own.</summary>
    private static readonly string[] Heroes = ["WARRIOR 15", "ARCHER 20"];

    private static readonly GivenCharacter[] Guests =
    [
        new() { Serial = "Vennet", Name = "Vennet", Class = E_CHARACTER_INDEX.MAGE, Gold = 20_000 },
        new() { Serial = "Orsik", Name = "Orsik", Class = E_CHARACTER_INDEX.ARCHER, Gold = 20_000 },
        new() { Serial = "Tamlo", Name = "Tamlo", Class = E_CHARACTER_INDEX.BLADER, Gold = 20_000 },
    ];

    private static readonly List<string> problems = [];
    private static List<Guest> guests = [];

    /// <summary>What the hero is joining.</summary>
    private static string wanted = "";

    [Fact(Explicit = true)]
    public void Week() => Task.WaitAll([.. Heroes.Select(static hero => Task.Run(() => FreshProcess.Run(PlayWeek, hero, MostSeconds, SourceFile())))]);

    private static void FollowWith(Walk walk)
    {
        var isQueued = wanted != "" && walk.Server.Run(static world => world.Get<Matcher>().IsQueued(world.Players[0].Character));
        guests.ForEach(guest => guest.Follow(isQueued ? wanted : ""));
    }

    private static string SourceFile([CallerFilePath] string path = "") => path;

    private static void PlayWeek(string hero)
    {
        var (name, level) = (hero.Split(' ')[0], int.Parse(hero.Split(' ')[1], CultureInfo.InvariantCulture));
        using var walk = Walk.InField(new() { Class = Enum.Parse<E_CHARACTER_INDEX>(name), Level = level, Gold = 20_000 }, WalkSetup.Unseen with { HasConflicts = true, BonusEvents = null }, hero);
        var (player, ledger, report, began) = (new StoryPlayer(walk), new Ledger(), new StringBuilder(), Stopwatch.StartNew());
        walk.Server.Run(world =>
        {
            ledger.Follow(world);
            var character = world.Players[0].Character;
            character.State<TowerClimb>().Floors[0] = 2;
            world.Get<GuildJoining>().Found(character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            world.Get<Guilds>().SendAll(world.Players[0]);
        });
        walk.Frame = 0.1;
        guests = [.. Guests.Select(guest => new Guest(walk.Server, guest with { Level = level }))];
        walk.Watch = () =>
        {
            FollowWith(walk);
            StrikeBack();
        };
        var contests = new Queue<string>(ContestCourse.All.Keys);
        try
        {
            for (var day = 1; day <= Days; day++)
            {
                PlayOn(walk, player, day);
                for (var i = 0; i < ContestsPerDay; i++)
                {
                    var contest = contests.Dequeue();
                    contests.Enqueue(contest);
                    TakePart(walk, contest, day);
                }
                Chores(walk);
                report.AppendLine(CultureInfo.InvariantCulture,
                    $"day {day}: {walk.Server.Run(static world => DescribeState(world, world.Players[0].Character))}, {GC.GetTotalMemory(forceFullCollection: true) / 1_000_000} MB, {began.Elapsed.TotalMinutes:0} min");
                Write(hero, walk, ledger, report);
                SleepUntilNoon(walk);
            }
            Assert.Empty(problems);
        }
        catch (Exception exception)
        {
            report.AppendLine(exception.ToString());
            throw;
        }
        finally
        {
            Write(hero, walk, ledger, report);
        }
    }

    private static void Write(string hero, Walk walk, Ledger ledger, StringBuilder report) =>
        BalanceLab.Write($"week-{hero}", report + string.Join('\n', problems) + walk.Server.Run(world => ledger.Describe(world.Players[0].Character)));

    /// <summary>How far he has come, and his places in the rankings that pay.</summary>
    private static string DescribeState(global::Server.World world, Character hero)
    {
        var (status, tickets, rankings) = (world.Get<Stats>().Of(hero), world.Get<Tickets>(), world.Get<Rankings>());
        var gear = hero.State<Outfit>().Worn().Gear.snArr.Where(static serial => serial != 0).Select(serial => hero.State<Bag>()[serial])
            .Select(item => new GrowthItem(item, world.Tables.Find<ItemRawData>(item.dwItemIndex)!)).ToList();
        var left = Enum.GetValues<E_TICKET_TYPE>().Where(ticket => tickets.CountOf(hero, ticket) > 0).Select(ticket => $"{ticket} {tickets.CountOf(hero, ticket)}");
        var places = world.Tables.Rows<RankData>().Where(static row => row.IsRewardActive).Select(row => (Name: row.RankIndex, Place: rankings.PlaceOf(row.RankIndex, hero.Number)))
            .Where(static ranking => ranking.Place is not null).Select(static ranking => $"{ranking.Name} {ranking.Place!.Rank}");
        return $"level {hero.Level}, attack {status.totalAttackPoint}, defence {status.totalDefencePoint}, gear of level {gear.Average(static item => item.Level):0}, gold {hero.Balance(CurrencyType.Gold)}\n"
            + $"    tickets: {string.Join(", ", left)}\n    places: {string.Join(", ", places)}\n   ";
    }

    /// <summary>A quest has led him to a page where he has to decide, or he is welcomed back from a rest or to a new day.</summary>
    private static bool HasToDecide => IsOpen<UI_Arena>() || IsOpen<UI_QuestPage>() || IsOpen<UI_DuringRestPopup>() || IsOpen<UI_DailyReward>()
        || (PlayerController.TryGetCurrent(out var controller) && $"{controller.GetAutoQuestState()}".EndsWith("UI", StringComparison.Ordinal));

    /// <summary>His quest wants enemies, and none comes to a peaceful hero.</summary>
    private static bool LacksWarMode(Walk walk) => !UserDataStorage.AccountInfo.Value.IsWarMode.Value
        && walk.Server.Run(static world => Errands.WantsWar(world, world.Players[0].Character));

    private static bool IsOpen<T>() where T : UIBase => Loaded.First<T>() is var page && page.Exists() && page.IsLive;

    private static void PlayOn(Walk walk, StoryPlayer player, int day)
    {
        for (var end = Clock.Time + SecondsOfPlay; Clock.Time < end;)
        {
            ToHud(walk);
            // Who has nothing else to do hunts where it is worth his while.
            if (QuestManager.instance.UserTargetQuest is null && walk.Player.CharacterData.Level >= LevelOfBorder)
                Return(walk, Border);
            var next = Math.Min(end, Clock.Time + BetweenChores);
            try
            {
                player.PlayUntil(() => Clock.Time >= next || HasToDecide || LacksWarMode(walk));
            }
            catch (Xunit.Sdk.XunitException exception)
            {
                Note(walk, $"day {day}: quests", exception);
            }
            if (HasToDecide)
            {
                walk.Server.Run(static world => Elsewhere.ForEach(action => world.Raise(new Acted(world.Players[0].Character, action))));
                ToHud(walk);
                TakeQuest(walk);
            }
            Chores(walk);
        }
    }

    /// <summary>What awakens him, or the best hunt that the book has for him.</summary>
    private static void TakeQuest(Walk walk)
    {
        var (quests, isGrown) = (QuestManager.instance, walk.Player.CharacterData.Level >= LevelOfBorder);
        var best = QuestGroupDataTable.instance.QuestGroupDic.Values
            .Where(offer => offer.QuestType == QUEST_TYPE.AWAKEN || offer.QuestType == QUEST_TYPE.REPEATABLE && (!isGrown || offer.RefMapIndex == Border))
            .Where(offer => offer.IsOfferedTo(SceneDataTable.SelectedRealm) && quests.IsAcceptableQuestGroupData(offer))
            .OrderByDescending(static offer => offer.QuestType).ThenByDescending(static offer => offer.RewardExp).FirstOrDefault();
        if (best is null || quests.OwnQuestTicketCount < best.TicketCount)
            return;
        quests.OnClickAcceptNewQuest(best, null);
        walk.StepSeconds(1);
    }

    private static void Note(Walk walk, string what, Exception exception)
    {
        var name = $"week-{FreshProcess.Argument}-{what.Replace(": ", "-")}";
        BalanceLab.Write(name, exception.ToString());
        var rules = walk.Server.Run(static world => world.Players[0].Actor?.Host.Rules);
        problems.Add($"{what}: {exception.Message.Split('\n')[0]} (map {SceneManager.instance.CurrentScene?.SceneID}, {(rules as Contest)?.Phase} {rules?.GetType().Name}; see {name}.txt)");
    }

    private static void TakePart(Walk walk, string name, int day)
    {
        var (course, home) = (ContestCourse.All[name], SceneManager.instance.CurrentScene!.SceneID);
        if (course.Ticket != E_TICKET_TYPE.NONE && walk.Server.Run(world => world.Get<Tickets>().CountOf(world.Players[0].Character, course.Ticket)) == 0)
            return;
        try
        {
            LeaveWar(walk);
            if (name == "conflict")
                Return(walk, course.Start);
            wanted = name;
            Ask(walk, course);
            // Whoever was there first has begun it.
            walk.Await(() => IsIn<Contest>(walk) || ContestCourse.HasCome(walk, course.Phases[0]), "the contest", seconds: 240);
            wanted = "";
            walk.StepSeconds(SecondsOfContest);
            if (name == "infiltration")
                StealOut(walk);
            walk.Await(() => ContestCourse.HasCome(walk, course.Phases[^1]) || !IsIn<Contest>(walk), "the end", seconds: 240);
            for (var round = 0; round < MostRounds && IsIn<Contest>(walk); round++)
                ContestCourse.GoHome(walk, home);
        }
        catch (Exception exception) when (exception is Xunit.Sdk.XunitException or InvalidOperationException)
        {
            Note(walk, $"day {day}: {name}", exception);
        }
        finally
        {
            wanted = "";
            guests.ForEach(static guest => guest.GoHome());
        }
        Return(walk, home);
    }

    /// <summary>Among guards nobody can just leave. Automatic play gets him out, but it ends with each guard who finds him: him he has to fight.</summary>
    private static void StealOut(Walk walk)
    {
        var player = new StoryPlayer(walk);
        for (var end = Clock.Time + SecondsOfPlay; IsInside() && Clock.Time < end;)
        {
            player.PlayUntil(() => !IsInside() || IsHunted);
            while (IsInside() && IsHunted && Clock.Time < end)
                walk.StepSeconds(1);
        }

        bool IsInside() => walk.Server.Run(static world => world.Players[0].Actor is { } thief && Infiltrations.IsInfiltrator(thief));
    }

    private static bool IsHunted => CharacterManager.instance.Player is var hero && hero.Exists() && hero.Controllers.BattleStateController.IsBattleMode;

    /// <summary>Whoever is struck between two quests leaves the fight to automatic play.</summary>
    private static void StrikeBack()
    {
        if (IsHunted && UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Manual)
            UserDataStorage.BattleInfo.SetToPrimaryPlayType();
    }

    /// <summary>On a field that both realms share the next enemy is never far, and no page lets a player in while he fights one.</summary>
    private static void LeaveWar(Walk walk)
    {
        PacketFlow.CS_ChangeCharacterWarModeFlag(false);
        if (SceneManager.instance.CurrentScene is { AllowPKMode: true })
            Return(walk, walk.Player.Realm == E_REALM.TARSK ? FieldOfTarsk : FieldOfHollin);
        // Nor does he hunt there while he waits.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
    }

    private static bool IsIn<T>(Walk walk) => walk.Server.Run(static world => world.Players[0].Actor?.Host.Rules is T);

    /// <summary>Some contests lead back to a lobby, and some begin on a certain field.</summary>
    private static void Return(Walk walk, int home)
    {
        for (var tries = 0; SceneManager.instance.CurrentScene!.SceneID != home && tries < MostRounds; tries++)
        {
            // Nobody leaves a fight.
            ToHud(walk);
            UserDataStorage.BattleInfo.SetToPrimaryPlayType();
            walk.StepSeconds(SecondsOfContest / 4);
            SceneManager.instance.GoToNextScene(home, partyMatch: false);
            walk.StepSeconds(SecondsOfContest / 4);
            walk.AwaitField();
        }
        ToHud(walk);
    }

    /// <summary>News may come between him and the menu.</summary>
    private static void Ask(Walk walk, ContestCourse course)
    {
        for (var tries = 1; ; tries++)
        {
            try
            {
                ToHud(walk);
                course.Ask(walk);
                return;
            }
            catch (Xunit.Sdk.XunitException) when (tries < MostTries)
            {
            }
        }
    }

    private static void ToHud(Walk walk)
    {
        for (var page = 0; page < 12; page++)
        {
            if (VisibleWidgets.FindAny(Closing) is var (button, _))
                walk.Press(button);
            else if (IsFree("UI_PlayButtonSystem/MainMenu"))
                return;
            else
                walk.Press(Key.Escape);
            walk.StepSeconds(1);
        }
    }

    /// <summary>Nothing lies on the button.</summary>
    private static bool IsFree(string button) => VisibleWidgets.Find(button) is var node && node.Exists()
        && CanvasSystem.Running!.HitAt(Box.Of(node).ToScreen(Box.Of(node).Rect.Center)) is var hit && hit.Exists() && hit.Owner.IsWithin(node);

    /// <summary>He stays where he is, as somebody who has left the game running.</summary>
    private static void SleepUntilNoon(Walk walk)
    {
        for (var noon = walk.Server.Now.Date.AddDays(walk.Server.Now.Hour < 12 ? 0.5 : 1.5); walk.Server.Now < noon;)
        {
            walk.Server.Advance(TimeSpan.FromMinutes(5));
            if (walk.Server.Run(static world => Errands.Support(world, world.Players[0].Character)) is { } support)
                NetworkManager.instance.SendToGameServer(support);
            walk.Step(5);
        }
    }

    /// <summary>Everything that a player looks after between two fights, by the requests that its screens send.</summary>
    private static void Chores(Walk walk)
    {
        for (var round = 0; round < 4; round++)
        {
            foreach (var request in walk.Server.Run(static world => Errands.Of(world, world.Players[0])))
            {
                NetworkManager.instance.SendToGameServer(request);
                walk.Step(2);
            }
            // What he can't afford yet.
            for (UI_BMessageBox? box; (box = Loaded.First<UI_BMessageBox>()).Exists(); walk.Step())
                box.Close();
            guests.ForEach(guest => walk.Server.Run(world => Errands.Of(world, guest.In(world))).ForEach(guest.Send));
        }
        ToHud(walk);
    }
}
