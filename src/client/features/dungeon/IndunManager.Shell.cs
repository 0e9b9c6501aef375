public partial class IndunManager
{
    public FIELD_STATE GenocideDungeonFieldState { get; set; }
}
