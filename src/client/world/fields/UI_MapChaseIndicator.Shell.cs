public partial class UI_MapChaseIndicator
{
    public void Hide() { }
}
