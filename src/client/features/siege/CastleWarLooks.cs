using Engine;
using static SystemDefine.SpecialSpriteNames;

/// <summary>How the castle war's screens write and show what several of them have.</summary>
public static class CastleWarLooks
{
    public static string Level(int level) => TextEnum.Siege_OutGame_Message68.Text(level);

    public static string LevelAndName(int level, string name) => $"{Level(level)} {name}";

    /// <summary>Calidre is the realm of Hollin, Vesmor that of Tarsk.</summary>
    public static void ShowRealm(Image logo, E_REALM realm) => ItemLooks.SetSprite(logo, realm == E_REALM.HOLLIN ? RealmHollinIcon : RealmTarskIcon);

    public static string Number(long number) => StringUtil.StringThousandsSeperate(number);

    /// <summary>A stat that a reinforcement gives, with its change from another level.</summary>
    public static string Stat(StatusData stat, int value, int current)
    {
        var text = Amount(value);
        return value == current ? text
            : value > current ? $"{text} <color=#3CF1B4>(▲{Amount(value - current)})</color>"
            : $"{text} <color=#FA1515>(▼{Amount(current - value)})</color>";

        string Amount(int amount) => stat.ShowPercent == 1 ? $"{(decimal)amount / stat.DecimalDevision:0.##}%" : Number(amount);
    }
}
