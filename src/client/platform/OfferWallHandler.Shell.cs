public partial class OfferWallHandler
{
    public void CheckContinuelyReviveCount(int count) { }
}
