public partial class PlazaManager : SingletonBehaviour<PlazaManager>
{
    public void ClearPlazaInfo() { }
}
