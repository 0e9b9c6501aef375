/// <summary>
/// A service that exists once and is made at its first use: <c>class ShopManager : Singleton&lt;ShopManager&gt;</c>.
/// The first use belongs on the main thread.
/// </summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    private static T? m_instance;

    public static T instance => m_instance ??= new T();
}
