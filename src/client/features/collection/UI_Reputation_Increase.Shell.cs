/*
 * Shows nothing and runs onClosed at once, so a waiting caller carries on.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_Reputation_Increase : UIBase, IHoldsStatusGrowth
{
    public static void Show(ReputationInformation reputation, Action onClosed) => onClosed();

    public static void PetCollectionUpdateView(uint setIndex, PetSetType usedType) { }
}
