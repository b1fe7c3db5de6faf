package com.terravo.app

import com.facebook.react.modules.network.OkHttpClientFactory
import com.facebook.react.modules.network.OkHttpClientProvider
import java.io.IOException
import java.net.SocketTimeoutException
import java.util.concurrent.TimeUnit
import okhttp3.Call
import okhttp3.Connection
import okhttp3.ConnectionPool
import okhttp3.EventListener
import okhttp3.Interceptor
import okhttp3.OkHttpClient
import okhttp3.Protocol
import okhttp3.RequestBody
import okhttp3.Response
import okhttp3.internal.closeQuietly
import okhttp3.internal.http2.ErrorCode
import okhttp3.internal.http2.StreamResetException
import okio.BufferedSink

/**
 * The HTTP client for all requests and images. React Native's own client has no timeouts. After a connection is lost
 * silently, as in a lift or a tunnel, five hanging images would block all others from that server, and requests on the
 * same HTTP/2 connection would fail for minutes.
 */
object RequestClient : OkHttpClientFactory {
  override fun createNewNetworkModuleClient(): OkHttpClient =
    OkHttpClientProvider.createClientBuilder()
      // Applies to each IP address of the server: when one cannot be reached, OkHttp tries the next.
      .connectTimeout(8, TimeUnit.SECONDS)
      .readTimeout(60, TimeUnit.SECONDS)
      .writeTimeout(60, TimeUnit.SECONDS)
      // In a slow network the reply to a ping waits behind images that are being loaded. After 10 s they would fail.
      .pingInterval(20, TimeUnit.SECONDS)
      // Closes idle connections early, because routers drop them without notice.
      .connectionPool(ConnectionPool(5, 30, TimeUnit.SECONDS))
      .eventListener(DropStale)
      .addInterceptor(SendOnce)
      .addNetworkInterceptor(KeepShortQueue)
      .build()
}

/**
 * Limits the socket's send buffer. A ping waits until the buffered part of an upload is sent: with Android's larger
 * buffer it would time out in a slow network, and each upload of a photo would fail.
 */
private object KeepShortQueue : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response {
    chain.connection()?.socket()?.sendBufferSize = 256 * 1024
    return chain.proceed(chain.request())
  }
}

/**
 * Closes an idle connection that the server has closed already, so that OkHttp takes another one for the request. Many
 * servers close after 5 s, while OkHttp itself only checks after 10 s (`RealConnection.isHealthy`). An order that
 * fails on such a stale connection could not be retried safely.
 */
private object DropStale : EventListener() {
  override fun connectionAcquired(call: Call, connection: Connection) {
    // An HTTP/2 server announces that it closes the connection. A read here could take the data of another request.
    if (connection.protocol() == Protocol.HTTP_2) return
    val socket = connection.socket()
    try {
      // This timeout is only for the check below. OkHttp sets its own for each request.
      socket.soTimeout = 1
      // An idle connection has nothing to read but its end, or a 408 that the server sends before closing it.
      socket.getInputStream().read()
    } catch (_: SocketTimeoutException) {
      return
    } catch (_: IOException) {}
    socket.closeQuietly()
  }
}

/** Prevents duplicate orders: OkHttp resends a request whose response got lost, unless its body is "one-shot". */
private object SendOnce : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    val body = request.body ?: return chain.proceed(request)
    val once = request.newBuilder().method(request.method, OneShot(body)).build()
    return try {
      chain.proceed(once)
    } catch (error: StreamResetException) {
      // A server may close an HTTP/2 connection after a number of requests. It has not processed the refused ones, so a
      // retry is safe. Not for uploads: their file can be read only once.
      if (error.errorCode != ErrorCode.REFUSED_STREAM || body.contentType()?.subtype != "json") throw error
      chain.proceed(once)
    }
  }
}

private class OneShot(private val body: RequestBody) : RequestBody() {
  override fun contentType() = body.contentType()

  override fun contentLength() = body.contentLength()

  override fun writeTo(sink: BufferedSink) = body.writeTo(sink)

  override fun isOneShot() = true
}
