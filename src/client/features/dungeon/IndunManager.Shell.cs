public partial class IndunManager
{
    public FIELD_STATE GenocideDungeonFieldState { get; set; }

    public XAction<DungeonProgressState> OnDungeonStateChanged { get; } = new();

    public int RefMapIndex => 0;
    public float GenocideDungeonReviveCoolTime => 0;
    public E_REALM GetGenocideDungeonRealmAsTeam(CharacterObject character) => E_REALM.NONE;
}
