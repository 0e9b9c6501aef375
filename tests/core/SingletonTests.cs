/*
 * Checks when single instances are made, found and replaced. A plain singleton is constructed on
 * first use, a SingletonBehaviour is only looked up among loaded components, and a SingletonObject
 * is made when asked for.
 */
using Engine;

namespace Tests.Core;

public class SingletonTests
{
    private sealed class Fragile : Singleton<Fragile>
    {
        public static int Made;

        public Fragile()
        {
            // Made also counts the failed attempt, so 2 means one failure, one success and no
            // further construction.
            if (++Made == 1)
                throw new InvalidOperationException("not yet");
        }
    }

    [Fact]
    public void A_failed_first_use_is_tried_again()
    {
        Assert.ThrowsAny<Exception>(() => Fragile.instance);
        Assert.Same(Fragile.instance, Fragile.instance);
        Assert.Equal(2, Fragile.Made);
    }

    private sealed class Service : SingletonBehaviour<Service>;

    private sealed class Store : SingletonObject<Store>;

    [Fact]
    public void Services_are_found_while_they_are_loaded() => FreshProcess.Run(FindServices);

    private static void FindServices()
    {
        using var host = new Host();
        Assert.False(Service.instance.Exists());

        var first = new SceneObject("first").Add<Service>();
        var second = new SceneObject("second").Add<Service>();
        Assert.Same(first, Service.instance);
        first.Owner.DestroyNow();
        // With the first gone, the lookup must move on to the other loaded service.
        Assert.Same(second, Service.instance);

        var store = Store.instance;
        Assert.Same(store, Store.instance);
        store.DestroyNow();
        // A destroyed store is replaced on the next use.
        Assert.True(Store.instance.Exists());
    }
}
