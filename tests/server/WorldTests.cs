/*
 * Checks the ground that features stand on: undoing after an exception, stored state, new days,
 * openings, payments, cheats and the opening of account files. Many tests change something through
 * server.Run or a client and look at it again after Restart, on the same account file, or through
 * AfterKill, on a copy taken while the server runs. The small features nested at the end are
 * handed to a server to provoke events and failures. They last as long as that server, so a test
 * that still needs them after a restart hands them over again, while the documents and reminders
 * they stored remain.
 */
using Microsoft.Data.Sqlite;

namespace Tests.Server;

/// <summary>What every feature relies on: documents, transactions, time, paying and giving.</summary>
public sealed class WorldTests : ServerTest
{
    [Fact]
    public void A_handler_that_throws_leaves_nothing_but_a_refusal()
    {
        Restart(extraFeatures: new Diary());
        var player = Play();

        Assert.Equal(E_RESULT.SUCCESSED, Write(player, 1));
        // The handler has already noted 13, set a reminder and sent SUCCESSED when it throws; the
        // client gets FAILED instead.
        Assert.Equal(E_RESULT.FAILED, Write(player, Diary.Poison));
        Assert.Equal(E_RESULT.SUCCESSED, Write(player, 2));
        Assert.Empty(player.TakeAll<SC_IndunTowerPosActionCmd>());

        Restart(extraFeatures: new Diary());
        server.Advance(TimeSpan.FromHours(1));
        // The reminders for 1 and 2 add their negatives although they were set before the restart.
        // Neither 13 nor -13 appears, so the note and the reminder of the failed request are both
        // gone.
        Assert.Equal([1, 2, -1, -2], server.Run(world => world.State<Diary.Pages>().Entries));

        static E_RESULT Write(ThinClient player, int entry) => player.Ask<SC_IndunTowerPosActionCmd>(new CS_IndunTowerPosActionCmd { actionPos = new(entry, 0, 0) }).result;
    }

    [Fact]
    public void A_request_has_one_handler()
    {
        var settings = server.Ports with { Accounts = Path.Combine(folder, "other.db"), GamePort = 0 };
        // The constructor itself throws, because the server already has a handler for CS_JoinField
        // and Rival registers a second. The message has to name the request so that the clash can
        // be found.
        Assert.Contains("CS_JoinField", Assert.Throws<InvalidOperationException>(() => new LocalServer(settings, new Rival())).Message);
    }

    [Fact]
    public void Days_and_weeks_begin_once_however_many_pass()
    {
        List<string> began = [];
        // Lets the current day begin before the restart, so that a server which announced it again
        // would add a third "day" below.
        server.Advance(TimeSpan.Zero);
        Restart();
        server.Run(world =>
        {
            world.AddListener<DayBegan>(_ => began.Add("day"), 0);
            world.AddListener<WeekBegan>(_ => began.Add("week"), 0);
        });

        // From Wednesday noon to the evening, to Sunday, to Monday.
        foreach (var hours in (int[])[6, 90, 24])
            server.Advance(TimeSpan.FromHours(hours));
        // The first 6 hours stay within Wednesday. The 90 hours cross several days in one step and
        // still bring one "day"; the last 24 bring a "day" and, with Monday, a "week".
        Assert.Equal(["day", "day", "week"], began);
    }

    [Fact]
    public void Openings_are_told_once_also_those_that_passed_while_the_server_was_off()
    {
        // Shared by the Fair of each server started below, so it shows the order across restarts.
        List<string> told = [];
        Restart(settings => settings, new Fair(told));
        // A step of no length is enough for what is due to be told. At noon the fair of day 2 is
        // open.
        server.Advance(TimeSpan.Zero);
        Assert.Equal(["began 2"], told);

        // The fair of day 2 closes and that of day 3 opens while no server runs; both are told
        // late, in their order.
        Restart(settings => settings with { StartTime = server.Now.AddDays(1) }, new Fair(told));
        server.Advance(TimeSpan.Zero);
        // Starts at the same moment once more. What has been told is remembered, so nothing is
        // added, not even an hour later.
        Restart(settings => settings, new Fair(told));
        server.Advance(TimeSpan.FromHours(1));
        Assert.Equal(["began 2", "ended 2", "began 3"], told);

        // Here the clock moves, from 13:00 on day 3 to 9:00 on day 4, and the fair of day 3 ends
        // on the way.
        Assert.True(server.Run(static world => world.Openings.BringToNow("fair")));
        server.Advance(TimeSpan.Zero);
        Assert.Equal(["ended 3", "began 4"], told[3..]);
        Assert.Equal(new DateTime(2030, 1, 4, 9, 0, 0), server.Now);
    }

    [Fact]
    public void Who_fails_at_an_opening_takes_nothing_from_the_others()
    {
        List<string> told = [];
        Restart(settings => settings, new Fair(told), new Spoiler());
        server.Advance(TimeSpan.FromDays(1));
        Assert.Equal(["began 2", "ended 2", "began 3"], told);
        // Spoiler's notes of days 2 and 3 are stored as well: its first listener keeps its work
        // although its second one throws.
        Assert.Equal([2, 3], AfterKill(static world => world.State<Diary.Pages>().Entries));
    }

    /// <summary>What it has only read, others may hold and change after it.</summary>
    [Fact]
    public void A_part_that_fails_takes_back_what_it_has_changed_and_nothing_else()
    {
        server.Run(static world =>
        {
            // Fetched before the part begins, and changed both before and after it fails.
            var pages = world.State<Diary.Pages>();
            pages.Entries.Add(1);
            Assert.False(world.TryPart(() =>
            {
                // Reads the first document and changes number 2, so the failure has to undo the
                // second and leave the first alone.
                world.State<Diary.Pages>(number: 2).Entries.AddRange(world.State<Diary.Pages>().Entries);
                // The inner part succeeds by itself, yet its 3 has to go when the outer part
                // fails.
                Assert.True(world.TryPart(() => world.State<Diary.Pages>(number: 2).Entries.Add(3)));
                throw new InvalidOperationException("spoilt");
            }));
            // Works on the object fetched before the failure. Had the failed part thrown away the
            // document that it merely read, this 2 would not reach the file.
            pages.Entries.Add(2);
        });
        Assert.Equal([1, 2], AfterKill(static world => world.State<Diary.Pages>().Entries));
        Assert.Empty(AfterKill(static world => world.State<Diary.Pages>(number: 2).Entries));
    }

    /// <summary>
    /// The cash is 10 of the character's, 10 paid and 15 free, and is used in that order: a price
    /// of 30 takes 10, 10 and 10 and leaves 5 free. A price of 36 is one more than the 35 there
    /// are, and then the 1 gold stays too.
    /// </summary>
    [Theory]
    [InlineData(100, 30, E_RESULT.SUCCESSED, 0, 0, 0, 5)]
    [InlineData(0, 15, E_RESULT.SUCCESSED, 100, 0, 5, 15)]
    [InlineData(101, 1, E_RESULT.FAILED_NOT_ENOUGH_COIN, 100, 10, 10, 15)]
    [InlineData(1, 36, E_RESULT.FAILED_NOT_ENOUGH_CASH, 100, 10, 10, 15)]
    [InlineData(-1, 0, E_RESULT.FAILED_WRONG_INPUT1, 100, 10, 10, 15)]
    public void Costs_are_paid_all_or_not_at_all(int gold, int cash, E_RESULT expected, long goldLeft, long cashLeft, long paidLeft, long freeLeft)
    {
        var number = server.Give(new() { Gold = 100, Cash = 10, Rewards = [Reward.Of(E_REWARD_TYPE.USER_CASH, 10), Reward.Of(E_REWARD_TYPE.USER_CASH_BONUS, 15)] });
        server.Run(world =>
        {
            var character = world.Accounts.FindCharacter(number)!;
            world.TryPay(character, out var result, new Money(E_PRICE_TYPE.COIN, gold), new Money(E_PRICE_TYPE.CASH, cash));
            // Granting no reward changes nothing and returns the balances as they stand.
            var left = world.Grant(character, E_REWARD_WHY.NONE);
            Assert.Equal(
                (expected, goldLeft, cashLeft, paidLeft, freeLeft),
                (result, left.remainCoin, left.remainCharCash, left.remainUserCash, left.remainUserCashBonus));
        });
    }

    [Fact]
    public void What_cheats_give_is_there_after_a_restart_but_only_where_they_are_allowed()
    {
        Assert.Equal(E_RESULT.FAILED, Cheat(Play(), E_CHEAT_TYPE.CHARACTER_COIN, "5").result);

        Restart(settings => settings with { AllowsCheats = true });
        // The second Play of this test, hence the name "Player2" at the login below.
        var player = Play(new() { Gold = 7, Level = 3 });
        Assert.Equal(E_RESULT.FAILED, Cheat(player, E_CHEAT_TYPE.CHARACTER_COIN, "-5").result);
        // 7 + 5 = 12, which also shows that the refused -5 took nothing.
        Assert.Equal(12, Cheat(player, E_CHEAT_TYPE.CHARACTER_COIN, "5").cheatCharMoney.coin);
        var reached = Cheat(player, E_CHEAT_TYPE.CHARACTER_EXP, "5000").cheatCharacterLv;
        Assert.True(reached.lv > 3);

        Restart();
        using ThinClient later = new();
        // Asks for the character before it enters a field, so the values have to come from what
        // was stored.
        later.LogIn(server, "Player2");
        var stored = later.Ask<SC_InvenCharacter>(new CS_SelectUserRealm { realm = (byte)E_REALM.TARSK }).invenCharList.Single();
        Assert.Equal((reached.lv, reached.exp), (stored.lv, stored.exp));
        Assert.Equal(12, later.Ask<SC_CharacterSelect>(new CS_CharacterSelect { charNo = stored.charNo }).coin);

        static SC_Cheat Cheat(ThinClient player, E_CHEAT_TYPE type, string text) => player.Ask<SC_Cheat>(new CS_Cheat { cheatType = type, cmd = text });
    }

    [Fact]
    public void A_file_of_the_first_form_still_opens()
    {
        var file = Path.Combine(folder, "old.db");
        // Builds the file by hand from the first step of the schema alone and numbers it version
        // 1, so the server has to cope with the old form itself.
        using (SqliteConnection old = new($"Data Source={file};Pooling=False"))
        {
            old.Open();
            using SqliteCommand fill = new(Schema.Steps[0] + """
                pragma user_version = 1;
                insert into account (serial, realm) values ('old', 2);
                insert into character (account, realm, name, class, form, map) values (1, 2, 'Erin', 1000002, '1 2 3 4 5', 2001);
                insert into character (account, realm, name, class, form, delete_time) values (1, 2, 'Gone', 1000002, '0 0 0 0 0', 1000);
                """, old);
            fill.ExecuteNonQuery();
        }

        Restart(settings => settings with { Accounts = file });
        using ThinClient player = new();
        Assert.Equal(100_000_000_000_012, player.LogIn(server, "old").representUserNo);
        // Single shows that "Gone", whose delete_time is long past, is not listed.
        var erin = player.Ask<SC_InvenCharacter>(new CS_SelectUserRealm { realm = 2 }).invenCharList.Single();
        // Level 1 comes out although the row sets none, and the text '1 2 3 4 5' arrives as
        // numbers, the last of them 5.
        Assert.Equal(("Erin", 1000002u, 1, 2001u, 5), (erin.charNick, erin.charIndex, erin.lv, erin.lastFieldMapIndex, erin.pForm[4]));
        player.Enter(erin.charNo);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(10_000)]
    public void A_damaged_file_is_named_and_left_as_it_is(int length)
    {
        var settings = server.Ports with { Accounts = Path.Combine(folder, "damaged.db"), WebPort = 0, LoginPort = 0, GamePort = 0 };
        var file = settings.Accounts;
        // Starting and stopping a server once leaves a well-formed file to cut.
        new LocalServer(settings).Dispose();
        // The slice throws if the file is shorter than the given length, so the case of 10,000
        // needs a larger one.
        File.WriteAllBytes(file, File.ReadAllBytes(file)[..length]);
        var fault = Assert.Throws<AccountsException>(() => new LocalServer(settings));
        Assert.Contains(file, fault.Message, StringComparison.Ordinal);
        Assert.DoesNotContain('\n', fault.Message);
        // SQLite takes an empty file for a new database, so at length 0 the server has to notice
        // the damage itself and must not fill the file.
        Assert.Equal(length, new FileInfo(file).Length);
    }

    [Fact]
    public void A_first_start_that_fails_leaves_no_empty_file_in_the_way_of_the_next()
    {
        var settings = server.Ports with { Accounts = Path.Combine(folder, "new.db"), WebPort = 0, LoginPort = 0, GamePort = 0 };

        // As a full disk does, it lets the file be made, but not be written.
        var obstacle = Directory.CreateDirectory(settings.Accounts + "-journal");
        // SQLite puts its rollback journal under the name that the folder now occupies, so the
        // first write fails.
        Assert.Throws<AccountsException>(() => new LocalServer(settings));
        obstacle.Delete();
        // Succeeds only if the failed start has left no empty file behind, since such a file is
        // refused, as the test above shows.
        new LocalServer(settings).Dispose();
    }

    /// <summary>Open each day from nine to six.</summary>
    private sealed class Fair(List<string> told) : Feature
    {
        protected override void Register()
        {
            // One row serves for all days, so the openings differ by their times alone.
            World.Openings.Add<TicketData>("fair", rows => World.Openings.Days.Select(day => new Opening<TicketData>(rows[0], day.AddHours(9), day.AddHours(18))));
            When<Began<TicketData>>(began => told.Add($"began {began.Opening.Begin.Day}"));
            When<Ended<TicketData>>(ended => told.Add($"ended {ended.Opening.Begin.Day}"));
        }
    }

    /// <summary>Notes each day of the fair, and fails as soon as it hears of it once more.</summary>
    private sealed class Spoiler : Feature
    {
        protected override void Register()
        {
            // The note has the lower order, so it is made before the second listener throws.
            When<Began<TicketData>>(began => World.State<Diary.Pages>().Entries.Add(began.Opening.Begin.Day), order: -2);
            When<Began<TicketData>>(static _ => throw new InvalidOperationException("spoilt"), order: -1);
        }
    }

    /// <summary>Notes a number at once, and its negative an hour later. Its request is one that no client sends.</summary>
    private sealed class Diary : Feature
    {
        public const int Poison = 13;

        protected override void Register()
        {
            On<CS_IndunTowerPosActionCmd>(Write);
            When<Reminder>(reminder => World.State<Pages>().Entries.Add(-reminder.Entry));
        }

        private void Write(Player player, CS_IndunTowerPosActionCmd request)
        {
            // The number travels as the x of a position and is cut to a whole one.
            var entry = (int)request.actionPos.fX;
            World.State<Pages>().Entries.Add(entry);
            World.At(Clock.Now.AddHours(1), new Reminder(entry));
            player.Send(new SC_IndunTowerPosActionCmd { result = E_RESULT.SUCCESSED });
            // Stands last, so that a note, a reminder and a reply are there to be undone when it
            // throws.
            ArgumentOutOfRangeException.ThrowIfEqual(entry, Poison);
        }

        /// <summary>
        /// State gives this document to anyone who asks, also where Diary is not registered, and a
        /// number selects a separate one.
        /// </summary>
        public sealed class Pages
        {
            public List<int> Entries { get; } = [];
        }

        private sealed record Reminder(int Entry);
    }

    private sealed class Rival : Feature
    {
        protected override void Register() => On<CS_JoinField>((_, _) => { });
    }
}
