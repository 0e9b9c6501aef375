public partial class AreaEntrance
{
    public void OnEnterArea(Area area, CharacterObject character) { }

    public void ResendCurrentAreaToServer() { }
}
