/// <summary>
/// Names the player's language, which decides the allowed letters and whether particles are fitted.
/// </summary>
public enum Languages
{
    None = 0,
    Japanese = 1,
    Korean = 2,
    Max = 3,
}
