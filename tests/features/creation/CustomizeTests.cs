/*
 * Checks where the choices of looks for a class come from and which looks the server accepts for a
 * new character. The first test calls CustomizeData.OfClass on four rows of its own, while the
 * second buys mages through a ThinClient and reads the forms in the replies.
 */
using Tests.Server;

namespace Tests.Features;

public sealed class CustomizeTests : ServerTest
{
    private const int Root = 1, Awakened = 2, Second = 3;

    private static readonly CustomizeData[] Rows =
    [
        new() { Index = Root, PartType = E_CHARACTER_FORM.HAIR, Order = 3 }, new() { Index = Root, PartType = E_CHARACTER_FORM.HAIR, Order = 1 },
        new() { Index = Awakened, PartType = E_CHARACTER_FORM.HAIR, Order = 7 }, new() { Index = Root, PartType = E_CHARACTER_FORM.FACE, Order = 1 },
    ];

    /// <summary>
    /// The line-up goes from the first class to the latest, and the search runs backwards. Second
    /// has no rows, so its hair comes from Awakened (7); neither has a face, so that comes from
    /// Root (1). Orders keep the sequence of the rows, 3 before 1, and an empty line-up gives
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData(new[] { Root }, E_CHARACTER_FORM.HAIR, new[] { 3, 1 })]
    [InlineData(new[] { Root, Awakened, Second }, E_CHARACTER_FORM.HAIR, new[] { 7 })]
    [InlineData(new[] { Root, Awakened, Second }, E_CHARACTER_FORM.FACE, new[] { 1 })]
    [InlineData(new int[0], E_CHARACTER_FORM.FACE, new int[0])]
    public void A_class_without_choices_of_its_own_has_those_of_the_class_before(int[] lineUp, E_CHARACTER_FORM part, int[] orders) =>
        Assert.Equal(orders, CustomizeData.OfClass(Rows, lineUp, part).Select(row => row.Order));

    [Fact]
    public void A_new_character_gets_the_looks_that_were_chosen_if_its_class_has_them()
    {
        using ThinClient player = new();
        player.LogIn(server, "player");
        player.Ask<SC_SelectUserRealm>(new CS_SelectUserRealm { realm = (byte)E_REALM.TARSK });

        // Every class has six tones of skin; colours of hair are none.
        Assert.Equal(E_RESULT.FAILED_WRONG_INPUT1, Buy("Odd", [1, 1, 1, 1, 201]).result);
        Assert.Equal(E_RESULT.FAILED_WRONG_INPUT1, Buy("Odd", [7, 1, 1, 101, 201]).result);
        Assert.Equal([2, 3, 8, 105, 206], Buy("Chosen", [2, 3, 8, 105, 206]).invenCharacter.pForm);
        // A zero means nothing was chosen, and the server puts in the default of the class for
        // that place.
        Assert.Equal([1, 1, 4, 101, 202], Buy("Plain", [0, 0, 0, 0, 0]).invenCharacter.pForm);

        SC_CharacterBuy Buy(string name, ushort[] form) =>
            player.Ask<SC_CharacterBuy>(new CS_CharacterBuy { charIndex = (uint)E_CHARACTER_INDEX.MAGE, charNick = name, pForm = form });
    }
}
