public partial class RuneShopManager : Singleton<RuneShopManager>
{
    public void Clear() { }
}
