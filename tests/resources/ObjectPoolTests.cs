/*
 * Runs three object pools through their paces: one keyed by string, one made from a template, and
 * one that is a component in the scene. Tests hand objects out, return them and step the host's
 * clock past the age limit, then look at which object comes next and what has been destroyed. Age
 * counts when a pool's clean-up call runs, so steps and clean-up calls alternate.
 */
using Engine;

namespace Tests.Resources;

public class ObjectPoolTests : HostTest
{
    [Fact]
    public void Keyed_objects_come_back_last_in_first_out_and_go_one_by_one_when_old()
    {
        var destroyed = new List<string>();
        var made = 0;
        var pool = new ObjectPool<string, SceneObject>();
        pool.Create((key, parent) => new SceneObject($"{key}{++made}", parent), null, (_, _) => { }, old => destroyed.Add(old.Name), null);

        var (a, b) = (pool.Get("x", null)!, pool.Get("x", null)!);
        pool.Return("x", a);
        pool.Return("x", b);
        // Returned as x1 then x2, they come out as x2, x1; the third call finds the pool empty and
        // creates x3.
        Assert.Equal(["x2", "x1", "x3"], [pool.Get("x", null)!.Name, pool.Get("x", null)!.Name, pool.Get("x", null)!.Name]);

        pool.Return("x", a);
        pool.Return("x", b);
        Host.Step(30);
        pool.ProcessOldInstances();
        Assert.Equal(2, pool.GetItemCount("x"));
        // At 30 both objects still count as young; 0.1 more makes both old. Leaving the pool is
        // not yet destruction: one ProcessDestroyQueue call destroys x1, and Clear destroys the
        // waiting x2.
        Host.Step(0.1);
        pool.ProcessOldInstances();
        Assert.Equal(0, pool.GetItemCount("x"));
        pool.ProcessDestroyQueue();
        Assert.Equal(["x1"], destroyed);
        pool.Clear();
        Assert.Equal(["x1", "x2"], destroyed);

        a.DestroyNow();
        Assert.Throws<ArgumentNullException>(() => pool.Return("x", a));
    }

    [Fact]
    public void Copies_of_a_template_come_back_first_in_first_out_and_fill_lists()
    {
        var template = SceneObject.NewPrototype("Row").Add<DontDestroy>();
        var pool = new PrefabPool<DontDestroy>(template, 5);
        var rows = new List<DontDestroy>();
        pool.Reserve(rows, 3, null);
        var (second, third) = (rows[1], rows[2]);
        // Reserve sets the list's length, so going from 3 to 1 returns the second and third rows,
        // inactive and renamed.
        pool.Reserve(rows, 1, null);
        Assert.Equal(("queued", false), (second.Name, second.Owner.Active));
        pool.Reserve(rows, 2, null);
        Assert.Same(second, rows[1]);

        Host.Step(0.3);
        for (var i = 0; i < 20; i++)
            Host.Step(0.3);
        // The third row has lain unused for 21 steps of 0.3, or 6.3, against the limit of 5.
        pool.RemoveOldInstance();
        Step();
        Assert.False(third.Exists());
    }

    [Fact]
    public void A_pool_component_takes_back_only_what_it_handed_out()
    {
        var pool = new SceneObject("Pool").Add<ObjectPool>();
        (pool.m_liveRoot, pool.m_deadRoot) = (new SceneObject("Live", pool.Owner), new SceneObject("Dead", pool.Owner));
        ComponentClass.Register(typeof(SceneObject).Assembly);
        ComponentClass.Register(typeof(GameApp).Assembly);
        Assets.Open(new ContentIndex([new ContentFile("fx/Spark.xml", "", () => new MemoryStream("<DontDestroy/>"u8.ToArray()))]));

        var spark = pool.Get("fx/Spark", 1)!;
        Assert.Equal($"Spark({spark.instanceID})", spark.Name);
        // Five steps make 1.5, past the 1 given to Get, so the spark has gone back by itself. The
        // extra GetBack must not queue it twice, or both Gets below would return it.
        for (var i = 0; i < 5; i++)
            Host.Step(0.3);
        Assert.Same(pool.m_deadRoot, spark.Owner.Parent);
        pool.GetBack(spark);
        Assert.Same(spark, pool.Get("fx/Spark"));
        Assert.NotSame(spark, pool.Get("fx/Spark"));
        Assets.Open(new ContentIndex([]));
    }
}
