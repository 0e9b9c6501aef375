public partial class CharacterObjectData
{
    /// <summary>The character's class.</summary>
    public int CharacterTableIndex { get; set; }
}
