/// <summary>Every dungeon is entered through it.</summary>
public partial class IndunManager : Singleton<IndunManager>
{
    public DungeonProgressState DungeonState { get; set; }
}
