public partial class AreaEntrance
{
    public void OnEnterArea(Area area, CharacterObject character) { }

    public void ResendCurrentAreaToServer() { }

    public void ClearCharacterAreaData(CharacterObject character) { }
}
