/// <summary>
/// Turns a conflict's type into text: a fixed word for icon names and a title from the text table.
/// Both base conquest types share one result, and a type without an arm gives an empty string
/// instead of throwing.
/// </summary>
public static class E_FIELD_CONFLICT_Extensions
{
    /// <summary>Its word in the names of icons.</summary>
    public static string ToSpriteAssetString(this E_FIELD_CONFLICT type) => type switch
    {
        E_FIELD_CONFLICT.AREA_CONQUEST => "Occupation",
        E_FIELD_CONFLICT.DEATH_MATCH => "DeathMatch",
        E_FIELD_CONFLICT.BASE_CONQUEST or E_FIELD_CONFLICT.BASE_CONQUEST2 => "AreaOccupation",
        E_FIELD_CONFLICT.HOLY_WAR => "HolyWar",
        _ => "",
    };

    /// <summary>
    /// HOLY_WAR has no arm here and gives "", though ToSpriteAssetString knows it.
    /// </summary>
    public static string ToTitleString(this E_FIELD_CONFLICT type) => type switch
    {
        E_FIELD_CONFLICT.AREA_CONQUEST => TextEnum.CONFLICT_TITLE_AREA_CONQUEST.Text(),
        E_FIELD_CONFLICT.DEATH_MATCH => TextEnum.CONFLICT_TITLE_DEATH_MATCH.Text(),
        E_FIELD_CONFLICT.BASE_CONQUEST or E_FIELD_CONFLICT.BASE_CONQUEST2 => TextEnum.CONFLICT_TITLE_BASE_CONQUEST.Text(),
        _ => "",
    };
}
