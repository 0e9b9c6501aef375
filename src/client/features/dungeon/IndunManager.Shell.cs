public partial class IndunManager
{
    public FIELD_STATE GenocideDungeonFieldState { get; set; }

    public XAction<DungeonProgressState> OnDungeonStateChanged { get; } = new();
}
