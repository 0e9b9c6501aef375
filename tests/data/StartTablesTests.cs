/*
 * Checks loading at the start of the game, on one thread and beside the frames, and how
 * configuration values and monster bounds are read. Small counting tables stand in for real ones
 * where the number of loads or a failure matters. The tests that use the real tables or a host run
 * through FreshProcess.
 */
using Brask.DataTypes;
using Engine;

namespace Tests;

public sealed class StartTablesTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void The_game_starts_with_tables_that_have_no_rows_yet() => FreshProcess.Run(LoadAll, folder);

    private static void LoadAll(string folder)
    {
        AppFolders.Persistent = folder;
        // With no table files yet, the load has to throw and leave the success flag unset; the
        // same call succeeds once empty tables are built.
        Assert.ThrowsAny<IOException>(() => TableHelper.LoadPool(false, null));
        Assert.False(TableHelper.IsLoadedSuccessfully);

        TableHelper.BuildTables(TableHelper.GetTypes().Keys.Where(type => type.Assembly == typeof(ITable).Assembly), folder, TableHelper.GetLocalizedTableDirectory());
        TableHelper.LoadPool(false, null);

        Assert.True(TableHelper.IsLoadedSuccessfully);
        // The table has no rows here, so the description falls back to the name of the result.
        Assert.Equal("SUCCESSED", ErrorMessageTable.instance.GetDescription(E_RESULT.SUCCESSED));
    }

    [Fact]
    public void A_faulty_table_stops_the_load()
    {
        var tables = CountingTable.Make(3);
        tables[1].Faulty = true;
        var loader = new TableLoader(null, tables, useMultiThread: false);

        Assert.Throws<InvalidDataException>(loader.Load);
        // On one thread the tables load in order and the exception leaves Load itself: the first
        // has loaded, the third is never reached, and the loader does not count as done.
        Assert.Equal((1, 0, false), (tables[0].Loads, tables[2].Loads, loader.IsDone));
    }

    [Fact]
    public void Tables_may_load_beside_the_frames() => FreshProcess.Run(LoadBeside);

    private static void LoadBeside()
    {
        var host = new Host();
        var tables = CountingTable.Make(50);
        var own = CountingTable.Make(2);
        var loader = new TableLoader(own, tables, useMultiThread: true);
        Finish(host, loader);

        Assert.Null(loader.Failure);
        Assert.All(tables.Concat(own), table => Assert.Equal(1, table.Loads));

        // The same loader is used again. In the background the exception cannot reach the caller
        // of Load, so it is kept in Failure and the load still ends.
        tables[20].Faulty = true;
        Finish(host, loader);
        Assert.IsType<InvalidDataException>(loader.Failure);
    }

    /// <summary>
    /// Starts a load and steps the host until it is done, for at most a minute. The loader must
    /// still report loading before the first step.
    /// </summary>
    private static void Finish(Host host, TableLoader loader)
    {
        loader.Load();
        Assert.True(loader.IsLoading);
        Assert.True(SpinWait.SpinUntil(() =>
        {
            host.Step(0.02f);
            return loader.IsDone;
        }, TimeSpan.FromMinutes(1)));
    }

    /// <summary>
    /// A rule that is not a number reads as 0, where a client setting throws. "1.5" is no whole
    /// number and gives 0 rather than 1, and "12" is not true although it is not zero.
    /// </summary>
    [Theory]
    [InlineData("12", 12, 12f, false, true)]
    [InlineData("1", 1, 1f, true, true)]
    [InlineData("true", 0, 0f, true, false)]
    [InlineData("1.5", 0, 1.5f, false, true)]
    [InlineData("abc", 0, 0f, false, false)]
    public void Rules_read_as_zero_where_settings_of_the_client_fail(string text, int whole, float number, bool flag, bool isNumber)
    {
        var rule = new CommonConfigData { RawValue = text };
        Assert.Equal((whole, number, flag), (rule.IntValue, rule.FloatValue, rule.BoolValue));

        var setting = new ClientConfigData { RawValue = text };
        if (isNumber)
            Assert.Equal(number, setting.FloatValue);
        else
            Assert.Throws<FormatException>(() => setting.FloatValue);
    }

    /// <summary>
    /// The bounds are 100 to 200 for both values. One value below its lower bound is enough for
    /// Hard, but Easy needs both above the upper one: 200 and 500 stay Normal.
    /// </summary>
    [Theory]
    [InlineData(99, 100, CommonConfigData.ReviseTypes.Hard)]
    [InlineData(100, 99, CommonConfigData.ReviseTypes.Hard)]
    [InlineData(200, 500, CommonConfigData.ReviseTypes.Normal)]
    [InlineData(201, 201, CommonConfigData.ReviseTypes.Easy)]
    public void A_monster_is_as_hard_as_its_bounds_say(int attack, int defence, CommonConfigData.ReviseTypes expected)
    {
        var table = new MonsterDataRecordBlock();
        table.Build([new() { Index = 1, OptimalAttackLower = 100, OptimalAttackUpper = 200, OptimalDefenceLower = 100, OptimalDefenceUpper = 200 }]);
        table.TryGetValue(1, out var monster);

        Assert.Equal(expected, CommonConfigData.GetReviseType(new CharacterObjectData { TotalAttack = attack, TotalDefence = defence }, monster));
    }

    private sealed class CountingTable : ITable
    {
        private int loads;

        public static CountingTable[] Make(int count) => [.. Enumerable.Range(0, count).Select(_ => new CountingTable())];

        public int Loads => loads;
        public bool Faulty { get; set; }

        public void LoadPool()
        {
            // Thrown before the count, so a failed load is not counted.
            if (Faulty)
                throw new InvalidDataException();
            // Interlocked, as the loader may call from threads of its own.
            Interlocked.Increment(ref loads);
        }
    }
}
