public partial class CharacterObjectData
{
    /// <summary>
    /// Made with the data and not replaceable; change its contents instead.
    /// </summary>
    public Equipments Equipments { get; } = new();
}
