public partial class CharacterObjectData
{
    public long CharacterNumber { get; set; }
}
