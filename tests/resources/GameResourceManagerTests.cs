/*
 * Tests how GameResourceManager loads, shares and gives up assets. The constructor puts a new
 * manager into theInstance and opens content with five small models, A to E. Loading in the
 * background is followed through callbacks, with Await waiting for the outcome. For the pools,
 * Host.Step moves the clock on and the tests then call the manager's own checks, which do the
 * clearing. The last two tests cover a setting that cannot be read and the lookup of sprites by
 * short name.
 */
using System.Xml.Linq;
using Brask.DataTypes;
using Engine;

namespace Tests.Resources;

public class GameResourceManagerTests : ContentTest
{
    private const GameResourceManager.PoolTypes Kind = GameResourceManager.PoolTypes.Monster;

    private readonly GameResourceManager resources = new();

    public GameResourceManagerTests()
    {
        GameResourceManager.theInstance = resources;
        Open([.. "ABCDE".Select(name => File($"model/{name}.xml", "<Node/>"))]);
    }

    [Fact]
    public void Assets_load_one_at_a_time_the_most_urgent_first_and_each_path_once()
    {
        var served = new List<string>();
        void Ask(string name, LOAD_PRIORITY priority, string who = "") =>
            resources.LoadAsync<SceneObject>($"model/{name}", priority, (path, loaded) => served.Add(loaded is null ? "none" : path[^1] + who));

        Ask("A", LOAD_PRIORITY.EFFECT);
        Ask("B", LOAD_PRIORITY.EFFECT);
        Ask("missing", LOAD_PRIORITY.IMMEDIATELY);
        Ask("C", LOAD_PRIORITY.UI, "1");
        Ask("C", LOAD_PRIORITY.UI, "2");
        Ask("D", LOAD_PRIORITY.IMMEDIATELY);
        Await(() => !resources.IsAsyncLoadRunning);
        // A is already under way when more urgent requests come, so it stays first. Among equals
        // the earlier one wins: missing, whose callback gets null, comes before D. C1 and C2 are
        // the two callers of one path, served in the order they asked.
        Assert.Equal(["A", "none", "D", "C1", "C2", "B"], served);
    }

    [Fact]
    public void The_loader_survives_a_callback_that_throws_and_the_end_of_its_host()
    {
        var served = 0;
        // The exception must not end the loader, or B would not be served.
        resources.LoadAsync<SceneObject>("model/A", LOAD_PRIORITY.UI, (_, _) => throw new InvalidOperationException());
        resources.LoadAsync<SceneObject>("model/B", LOAD_PRIORITY.UI, (_, _) => served++);
        Await(() => served == 1);

        resources.LoadAsync<SceneObject>("model/C", LOAD_PRIORITY.UI, null);
        // The loader lives on an object that can be destroyed in the middle of a load. The manager
        // has to notice this, or D would wait behind a load that never ends.
        Loaded.Object("Asset loader")!.DestroyNow();
        Assert.False(resources.IsAsyncLoadRunning);
        resources.LoadAsync<SceneObject>("model/D", LOAD_PRIORITY.UI, (_, _) => served++);
        Await(() => served == 2);
    }

    [Fact]
    public void A_shared_asset_stays_for_a_minute_after_its_last_copy_and_leaves_at_the_next_check()
    {
        var first = resources.LoadFromPoolClonedInstance<SceneObject>("model/A", GameResourceManager.PoolTypes.NPC)!;
        var second = resources.LoadFromPoolClonedInstance<SceneObject>("model/A", GameResourceManager.PoolTypes.NPC)!;
        var asset = resources.LoadFromPool<SceneObject>("model/A", GameResourceManager.PoolTypes.NPC);
        first.Destroy();
        Assert.True(IsPooled(after: 61));

        second.Destroy();
        Assert.True(IsPooled(after: 60));
        // A new copy within the minute stops the countdown, so the entry is still there 61 seconds
        // later.
        var third = resources.LoadFromPoolClonedInstance<SceneObject>("model/A", GameResourceManager.PoolTypes.NPC)!;
        Assert.True(IsPooled(after: 61));

        third.Destroy();
        Assert.False(IsPooled(after: 60.1));

        // This is more than a question: each call moves the clock on and runs the check, so the
        // times of successive calls add up.
        bool IsPooled(double after)
        {
            Host.Step(after);
            resources.CheckDestroyTimeSharedZeroObject();
            // Whoever still has a copy of the entry sees its asset; a forgotten one is loaded into a new entry.
            Assets.Unload(asset!);
            return ReferenceEquals(asset, resources.LoadFromPool<SceneObject>("model/A", GameResourceManager.PoolTypes.NPC));
        }
    }

    [Fact]
    public void The_copy_returned_last_is_used_first_and_an_old_spare_is_destroyed()
    {
        var (a, b) = (Take(), Take());
        resources.ReturnInstanceToPool("7", a.Instance, GameResourceManager.InstancePoolTypes.Monster, 30);
        resources.ReturnInstanceToPool("7", b.Instance, GameResourceManager.InstancePoolTypes.Monster, 30);
        // Returned twice, b still counts once; a second entry could hand the same object to two
        // users.
        resources.ReturnInstanceToPool("7", b.Instance, GameResourceManager.InstancePoolTypes.Monster, 30);
        Assert.Equal(2, resources.GetInstanceCountFromPool("7", GameResourceManager.InstancePoolTypes.Monster));
        Assert.Same(b, resources.GetInstanceFromPool("7", GameResourceManager.InstancePoolTypes.Monster));

        // At exactly 30 seconds a is still kept; one second more and it goes.
        Host.Step(30);
        resources.UpdateInstancePool();
        resources.ProcessDestroyQueue();
        Assert.Equal(1, resources.GetInstanceCountFromPool("7", GameResourceManager.InstancePoolTypes.Monster));

        Host.Step(1);
        // UpdateInstancePool and ProcessDestroyQueue are called in this order, and one more frame
        // passes before the object is checked. b was taken out of the pool above and is spared.
        var spare = a.Instance;
        resources.UpdateInstancePool();
        resources.ProcessDestroyQueue();
        Step();
        Assert.False(spare.Exists());
        Assert.True(b.Instance.Exists());

        ClonedInstance<SceneObject> Take() => resources.LoadFromPoolClonedInstance<SceneObject>("model/A", Kind)!;
    }

    [Fact]
    public void A_check_interval_that_cannot_be_read_keeps_the_usual_one()
    {
        resources.ParseEnvironmentInfoDisablePeriodicDestroyGameResource(
            XDocument.Parse("<e><periodic_destroy_game_resource unload_check_interval='soon' unload_after='10'/></e>"));
        Assert.Equal(5, resources.GameResourceUnloadCheckInterval);
    }

    [Fact]
    public void Sprites_are_found_by_short_names_with_an_empty_one_for_the_others()
    {
        var block = new SpriteDataBlock();
        block.Build([Row("Empty"), Row("Sword")]);
        using var stored = new MemoryStream();
        block.Write(stored);
        Open(new ContentFile("DataTable/SpriteDataBlock.data", "", () => new MemoryStream(stored.ToArray())));

        // Drops names known from before, so that the lookups go by the table just opened. The call
        // at the end does the same for what follows.
        resources.ClearSpriteNamePool();
        Assert.Equal("UI/Atlas/Sword", resources.GetSpriteFullName("Sword"));
        Assert.Equal("UI/Atlas/Empty", resources.GetSpriteFullName("Axe"));
        Assert.Equal("Empty", resources.GetSpriteFromPool("Axe")!.Name);
        // Axe was answered with Empty twice by now, and that must not make it a known name.
        Assert.False(resources.ContainSpriteName("Axe"));
        resources.ClearSpriteNamePool();

        static SpriteRawData Row(string name) => new() { ShortFileName = name, FullFileName = $"UI/Atlas/{name}" };
    }
}
