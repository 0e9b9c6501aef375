using Engine;

/// <summary>
/// A service that exists once and is made at its first use: <c>class ShopManager : Singleton&lt;ShopManager&gt;</c>.
/// The first use belongs on the main thread.
/// </summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    private static T? m_instance;

    public static T instance => m_instance ??= new T();

    /// <summary>The next use makes it anew.</summary>
    public static void DropInstance() => m_instance = null;
}

/// <summary>
/// A service that is a component: found among the loaded ones, never made here. While none is loaded
/// <see cref="instance"/> is missing: whoever can run without the service asks <c>instance.Exists()</c>.
/// </summary>
public abstract class SingletonBehaviour<T> : Component where T : SingletonBehaviour<T>
{
    /// <summary>Weak, or a destroyed service would keep all that it knew in memory.</summary>
    private static readonly WeakReference<T?> _instance = new(null);

    public static T instance
    {
        get
        {
            if (!_instance.TryGetTarget(out var found) || !found.Exists())
                _instance.SetTarget(found = Loaded.First<T>());
            return found!;
        }
    }
}

/// <summary>A service that is an asset in memory, made at its first use and again should it be destroyed.</summary>
public abstract class SingletonObject<T> : Asset where T : SingletonObject<T>, new()
{
    public static T? theInstance { get; set; }

    public static T instance
    {
        get
        {
            LoadAsset();
            return theInstance!;
        }
    }

    public static void LoadAsset()
    {
        if (!theInstance.Exists())
            theInstance = new T { Name = typeof(T).Name };
    }
}
