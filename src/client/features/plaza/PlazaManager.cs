/// <summary>The plaza: feasts, news and rumours.</summary>
public partial class PlazaManager : SingletonBehaviour<PlazaManager>
{
    public void ClearPlazaInfo() { }
}
