/*
 * Answers a coupon request by checking token, code, end date and earlier use in this order; the
 * outcome is in resultCode, while result is SUCCESSED even for a refusal.
 */
namespace Server;

/// <summary>The codes that an account has redeemed.</summary>
internal sealed class RedeemedCoupons : HashSet<string>;

/// <summary>Each code of <c>TBL_COUPON</c> sends its reward by mail, once for an account.</summary>
internal sealed class Coupons : Feature
{
    protected override void Register() => On<CS_UseCoupon>((player, request) =>
        player.Send(new SC_UseCoupon { result = E_RESULT.SUCCESSED, resultCode = Redeem(player, request), couponNum = request.couponNum }));

    private D_COUPON Redeem(Player player, CS_UseCoupon request)
    {
        if (!World.Accounts.HasToken(player.Account, request.zelqoToken))
            return D_COUPON.WRONG_ZELQO_TOKEN;
        if (Tables.Find<CouponData>(request.couponNum.ToUpperInvariant()) is not { } coupon)
            return D_COUPON.WRONG_COUPON_NUMBER;
        // Year, month and day form one number that compares in order; the 5th of March gives 305
        // after the year. The end date itself still counts.
        if (Clock.Now.Year * 10000 + Clock.Now.Month * 100 + Clock.Now.Day > coupon.EndDate)
            return D_COUPON.END_OF_USAGE;
        // Add both tests and marks the code, so it comes last: a later refusal would use the code
        // up without a reward.
        if (!player.Account.State<RedeemedCoupons>().Add(coupon.Code))
            return D_COUPON.USED_COUPON;

        World.Get<Mails>().Send(player.Character, MailText.Of(TextEnum.CouponMail), Reward.Of(E_REWARD_TYPE.PACKAGE, 1, coupon.Package));
        return D_COUPON.USE_DONE;
    }
}
